#pragma once

#include <vector>

#include "engine/draw/models/ModelPainter.h"

/// Where a piece of a puppet lies in one stance.
struct LaidPiece {
    const Model::Piece* piece;
    glm::mat3x2 toPixels;  ///< from its drawing; the point between the puppet's feet is 0, 0
};

/// The pieces that are seen, from the back to the front. They always face the viewer. A puppet's turn is shown by
/// shifting them against each other, and by its back when it looks away.
std::vector<LaidPiece> LayOutPuppet(const Model&, const Stance&, float unit);
