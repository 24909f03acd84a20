#pragma once

#include <vector>

#include "engine/draw/models/ModelPainter.h"

/// A piece of a puppet, and its position on the screen in one stance.
struct LaidPiece {
    const Model::Piece* piece;
    glm::mat3x2 toPixels;  ///< converts the piece's drawing to pixels; the point between the puppet's feet is at 0, 0
};

/// Returns the visible pieces, from the back to the front. The pieces always face the viewer. The rotation of the
/// puppet is shown by shifting them against each other, and by its back when it looks away.
std::vector<LaidPiece> LayOutPuppet(const Model&, const Stance&, float unit);
