#pragma once

#include <glm/glm.hpp>
#include <optional>
#include <string>
#include <vector>

#include "engine/data/Forms.h"
#include "engine/draw/Dye.h"
#include "engine/draw/Icon.h"
#include "engine/world/Assets.h"

class Cutout;
struct Pose;

/// A body of simple solids, in units, standing on 0, 0, 0 and looking along z:
///
///     main: "#e8487a"
///     joints: {head: [0, 0.8, 0]}
///     parts:
///       - {from: [0, 0.3, 0], to: [0, 0.5, 0], radius: 0.5, end: 0.4}      # a cone; without `end` a capsule
///       - {from: [0, 0.1, 0], box: [0.6, 0.2, 0.4], tone: -0.3}
///       - {on: head, from: [0.2, 1, 0.3], radius: 0.1, colour: white, finish: Smooth, mirrored: true}
///
/// A fighter is a puppet instead. Each piece is a group of one drawing, and moves with a joint.
///
///     drawing: ImpPuppet
///     joints: {leftArm: [-0.4, 0.6, 0]}
///     pieces:
///       - {group: leftArm, on: leftArm, from: [-0.4, 0.6, 0], to: [-0.6, 0.3, 0]}
///       - {group: body, from: [0, 0.5, 0]}
///       - {group: face, from: [0, 0.6, 0.2], side: Front, printed: true}
///
/// A model that is `like` another one can change its colours and add pieces:
///
///     like: Imp
///     dyes: [{from: "#e8487a", to: "#3b2a6b"}]
///     more: [{group: scar, after: face, from: [0, 0.7, 0.2], side: Front, printed: true}]
class Model : public Asset {
public:
    enum class Finish {
        Solid,
        Smooth,  ///< without an outline against the parts behind it, for example eyes
        Flat,    ///< one colour, without light and outlines
        Mark,    ///< like Flat, but only drawn on top of other parts, for example pupils and mouths
        Glow
    };
    struct Part {
        std::string on;  ///< the joint that moves this part; empty: it moves with the whole body
        glm::vec3 from{0};
        std::optional<glm::vec3> to;
        float radius = 0.1f;
        std::optional<float> end;      ///< the radius at `to`, if it isn't the same as at `from`
        std::optional<glm::vec3> box;  ///< if set, the part is a box of this size around `from`
        std::optional<Colour> colour;  ///< if not set, the model's main colour
        float tone = 0;                ///< makes the colour lighter, up to 1, or darker, down to -1
        Finish finish = Finish::Solid;
        bool mirrored = false;  ///< adds a mirrored copy, which moves with the joint `right…` instead of `left…`
        FIELDS(Part, on, from, to, radius, end, box, colour, tone, finish, mirrored)
    };

    enum class Side { Both, Front, Back };
    /// A piece of a puppet: one group of its drawing. Positions are measured on the drawing, in units, y up; z is how
    /// far the piece is in front of the body.
    struct Piece {
        std::string group, on;
        std::string after;            ///< in `more`: the piece is drawn right after this group; empty: after all pieces
        glm::vec3 from{0};            ///< the point at which the piece is attached to its joint
        std::optional<glm::vec3> to;  ///< the other end of a limb, which is stretched to reach it in each pose
        Side side = Side::Both;       ///< the side from which the piece can be seen
        bool printed = false;         ///< painted onto the previous piece, and cut off at its edge, for example a face
        bool steady = false;          ///< a weapon in a hand: moves with the arm, but only its own joint rotates it
        std::string with, without;    ///< facial expression: shown if the pose moves the joint `with`, not `without`
        std::shared_ptr<Cutout> cutout;
        FIELDS(Piece, group, on, after, from, to, side, printed, steady, with, without)
    };

    Colour main;
    std::optional<Colour> outline;  ///< the colour `ink` of the theme if not set
    Colour rim;                     ///< of the line around a puppet that has one (ModelView::hasRim)
    float height = 1;               ///< the height above the ground at which a health bar is shown
    float shadow = 0.5f;            ///< radius of the shadow; 0: none
    OrderedMap<std::string, glm::vec3> joints;
    OrderedMap<std::string, std::string> hold;  ///< joints that move with another one, as in {head: body}
    std::vector<Part> parts;

    std::shared_ptr<Icon> drawing;
    float drawnUnit = 50;       ///< units of the drawing in one unit of the arena
    bool facesViewer = false;   ///< his back is never seen: looking away, he turns only to the side
    bool handed = false;        ///< mirrored when the puppet looks to the left, so that its weapon is always in front
    std::vector<Piece> pieces;  ///< all pieces of a puppet, from the back to the front
    std::vector<Piece> more;    ///< inserted into `pieces` when the model is loaded
    std::vector<Dye> dyes;      ///< recolour the pieces; a colour is changed by the dye of the most similar hue

    /// Returns the transform that the pose gives to everything on this joint, relative to the body at rest.
    glm::mat4 PlaceOf(const Pose&, const std::string& joint, int depth = 0) const;

    void OnLoad() override;

private:
    Colour Dyed(Colour) const;

public:
    FIELDS(Model, main, outline, rim, height, shadow, joints, hold, parts, drawing, drawnUnit, facesViewer, handed,
           pieces, more, dyes)
};
NAMES(Model::Finish, Solid, Smooth, Flat, Mark, Glow)
NAMES(Model::Side, Both, Front, Back)
