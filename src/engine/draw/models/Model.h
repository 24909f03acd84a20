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
/// Fighters are puppets instead: each piece is a group of one drawing, and moves with a joint.
///
///     drawing: ImpPuppet
///     joints: {leftArm: [-0.4, 0.6, 0]}
///     pieces:
///       - {group: leftArm, on: leftArm, from: [-0.4, 0.6, 0], to: [-0.6, 0.3, 0]}
///       - {group: body, from: [0, 0.5, 0]}
///       - {group: face, from: [0, 0.6, 0.2], side: Front, printed: true}
///
/// One that is `like` another may have other colours and more pieces:
///
///     like: Imp
///     dyes: [{from: "#e8487a", to: "#3b2a6b"}]
///     more: [{group: scar, after: face, from: [0, 0.7, 0.2], side: Front, printed: true}]
class Model : public Asset {
public:
    enum class Finish {
        Solid,
        Smooth,  ///< without a line where it stands out from what is behind it: eyes
        Flat,    ///< one colour, without light and lines
        Mark,    ///< like Flat, and only drawn on top of other parts: pupils, mouths
        Glow
    };
    struct Part {
        std::string on;  ///< the joint that moves it; none: the body as a whole
        glm::vec3 from{0};
        std::optional<glm::vec3> to;
        float radius = 0.1f;
        std::optional<float> end;      ///< the radius at `to`
        std::optional<glm::vec3> box;  ///< a box of this size around `from` instead
        std::optional<Colour> colour;  ///< none: the model's main colour
        float tone = 0;                ///< towards light, up to 1, or towards shade, down to -1
        Finish finish = Finish::Solid;
        bool mirrored = false;  ///< adds a mirrored copy on the right, on the joint `right…` instead of `left…`
        FIELDS(Part, on, from, to, radius, end, box, colour, tone, finish, mirrored)
    };

    enum class Side { Both, Front, Back };
    /// One group of the drawing of a puppet. Its places are those of the drawing, in units and y up; z says how far it
    /// stands out towards where the figure looks.
    struct Piece {
        std::string group, on;
        std::string after;            ///< in `more`: drawn right after this group; none: after all of them
        glm::vec3 from{0};            ///< the point that is fixed to its joint
        std::optional<glm::vec3> to;  ///< a limb's other end; any other piece turns with its joint
        Side side = Side::Both;       ///< the side from which it is seen
        bool printed = false;         ///< painted onto the piece before it, and cut off at that one's edge: a face
        bool steady = false;          ///< carried along by other joints, but only turned by its own: what a hand holds
        std::string with, without;    ///< expressions: seen while the pose moves `with`, or doesn't move `without`
        std::shared_ptr<Cutout> cutout;
        FIELDS(Piece, group, on, after, from, to, side, printed, steady, with, without)
    };

    Colour main;
    std::optional<Colour> outline;  ///< ink when it isn't given
    float height = 1;               ///< anything shown above the body, like a health bar, begins here
    float shadow = 0.5f;            ///< radius; 0: none
    OrderedMap<std::string, glm::vec3> joints;
    OrderedMap<std::string, std::string> hold;  ///< joints that move with another one: {head: body}
    std::vector<Part> parts;

    std::shared_ptr<Icon> drawing;
    float drawnUnit = 50;       ///< so many units of the drawing are one unit of the arena
    bool handed = false;        ///< mirrored when it looks to the left, so that its weapon leads
    std::vector<Piece> pieces;  ///< from the back to the front
    std::vector<Piece> more;    ///< are inserted among them when the model loads
    std::vector<Dye> dyes;      ///< recolour all pieces; each colour takes the dye of the nearest hue

    /// The transform from the body at rest to the place where a joint, bent by the pose, carries it.
    glm::mat4 PlaceOf(const Pose&, const std::string& joint, int depth = 0) const;

    void OnLoad() override;

private:
    Colour Dyed(Colour) const;

public:
    FIELDS(Model, main, outline, height, shadow, joints, hold, parts, drawing, drawnUnit, handed, pieces, more, dyes)
};
NAMES(Model::Finish, Solid, Smooth, Flat, Mark, Glow)
NAMES(Model::Side, Both, Front, Back)
