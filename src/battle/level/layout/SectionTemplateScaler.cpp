/*
 * Fits the pieces of a section, which are found by the names of its children, to the measures in
 * its SectionTemplate. Sync sets the floor, the side walls and CamRect, and ends with
 * SyncSectionWalls, which derives the end walls and the exit from the neighbours' widths and can
 * also be called alone. The tavern goes through the same steps, but has its own way to rebuild the
 * exit and then adjusts its scenery. A negative width means that there is no passage at that end.
 */
#include "battle/level/layout/SectionTemplateScaler.h"

#include <fmt/format.h>

#include "engine/base/Error.h"
#include "engine/draw/ground/GroundView.h"
#include "engine/physics/Collider.h"

// Half of MapBuilder::zSizeMultiplicator, the length of a cell. It keeps the exit half a cell
// inside the end of the section.
static constexpr float halfCell = 0.705f;

const SectionTemplate& SectionTemplateScaler::Measures() const {
    auto* measures = Owner().Find<SectionTemplate>();
    if (!measures) throw Error(fmt::format("the section {} has no SectionTemplate", Owner().name));
    return *measures;
}

Object& SectionTemplateScaler::Piece(const std::string& name) const {
    auto* piece = Owner().FindChild(name);
    if (!piece) throw Error(fmt::format("the section {} has no \"{}\"", Owner().name, name));
    return *piece;
}

Object& SectionTemplateScaler::Exit() const {
    auto* bare = Owner().FindChild("SectionWallCollider");
    return bare ? *bare : Piece("Section Wall");
}

static BoxCollider& BoxOf(const Object& piece) {
    auto* box = piece.Find<BoxCollider>();
    if (!box) throw Error(fmt::format("{} has no BoxCollider", piece.Path()));
    return *box;
}

static void Resize(Object& piece, float x, float z) {
    BoxOf(piece).SetSize({x, BoxOf(piece).Size().y, z});
}

static void MoveAlong(Object& piece, float z) {
    glm::vec3 place = piece.Local().position;
    piece.SetLocalPosition({place.x, place.y, z});
}

/// Returns the first child, which the caller will copy, and destroys all others.
static Object& KeepModel(Object& row) {
    // Going back to a single piece lets the row be rebuilt repeatedly without piling up earlier
    // copies.
    auto pieces = row.Children();
    if (pieces.empty()) throw Error(fmt::format("{} has no piece", row.Path()));
    for (std::size_t i = 1; i < pieces.size(); ++i) pieces[i]->Destroy();
    return *pieces[0];
}

void DefaultSectionTemplateScaler::Sync() {
    glm::vec2 size = Measures().size;
    auto& floor = Piece("Floor");
    Resize(floor, size.x, size.y);
    if (auto* ground = floor.Find<GroundView>()) ground->size = size;
    for (auto [name, side] : {std::pair("Left Wall", -1.f), std::pair("Right Wall", 1.f)}) {
        auto& wall = Piece(name);
        float thickness = BoxOf(wall).Size().x;
        // The wall stands outside the floor: with a width of 10 and a thickness of 1 its middle is
        // at 5.5, so a centred box begins at the floor's edge, 5. Its length reaches one unit past
        // both ends.
        wall.SetLocalPosition({side * (size.x + thickness) / 2, 0, 0});
        Resize(wall, thickness, size.y + 2);
    }
    Resize(Piece("CamRect"), size.x, size.y);
    if (auto* start = Owner().FindChild("Start")) MoveAlong(*start, 3.5f - size.y / 2);
    SyncSectionWalls();
}

void DefaultSectionTemplateScaler::SyncSectionWalls() {
    auto& measures = Measures();
    glm::vec2 size = measures.size;
    // The gate limits how wide the passage can be, while a negative width stays negative and so
    // still closes the end.
    int top = std::min(measures.topWidth, measures.gate);
    UpdateTopBottomWalls(size, "Top", top, 1);
    UpdateTopBottomWalls(size, "Bottom", std::min(measures.bottomWidth, measures.gate), -1);
    auto& exit = Exit();
    MoveAlong(exit, size.y / 2 - halfCell);
    Resize(exit, size.x + 2, BoxOf(exit).Size().z);
    RebuildSectionWall(size, top, exit);
    if (auto* gateway = Owner().FindChild("Gateway")) {
        MoveAlong(*gateway, size.y / 2 - halfCell);
        gateway->SetActive(top >= 0);
    }
}

/// Resizes the two walls beside the passage at one end. They extend a little beyond the section or its
/// neighbour, whichever is wider.
void DefaultSectionTemplateScaler::UpdateTopBottomWalls(glm::vec2 size, const std::string& kind, int connectWidth,
                                                        float sign) {
    auto passage = float(connectWidth);
    // Both values are distances from the middle. A section 10 wide with a passage of 6 gets walls
    // from 3 to 6, each centred at 4.5. Without a passage they start at -1, so the two overlap
    // across the middle and leave no gap.
    float from = connectWidth < 0 ? -1 : std::min(size.x, passage) / 2, to = std::max(size.x, passage) / 2 + 1;
    for (auto [name, side] : {std::pair(" Wall Left", 1.f), std::pair(" Wall Right", -1.f)}) {
        auto& wall = Piece(kind + name);
        auto& box = BoxOf(wall);
        MoveAlong(wall, sign * (size.y + wall.Local().scale.z) / 2);
        Resize(wall, to - from, box.Size().z);
        box.SetCentre({side * (from + to) / 2, box.Centre().y, box.Centre().z});
    }
}

/// Fills the passage with copies of a piece that is 2 units wide.
void DefaultSectionTemplateScaler::RebuildSectionWall(glm::vec2 size, int connectWidth, Object& sectionWall) {
    auto& model = KeepModel(sectionWall);
    float width = std::min(size.x, float(connectWidth));
    // A width of 6 gives three pieces at -2, 0 and 2. A width of 7 gives four at -3, -1, 1 and 3,
    // which stand out by half a unit on both sides. For a width of zero or less the count is 0,
    // and the model is only hidden, so that a later call can still copy it.
    float first = (std::fmod(width, 2.f) == 1 ? 0.5f : 1) - width / 2;
    int count = int(std::ceil(width / 2));
    model.SetActive(count > 0);
    for (int i = 0; i < count; ++i)
        (i ? model.Copy(&sectionWall) : model).SetLocalPosition({first + 2 * float(i), 0, 0});
}

void TavernSectionTemplateScaler::RebuildSectionWall(glm::vec2, int connectWidth, Object& sectionWall) {
    sectionWall.SetActive(connectWidth >= 0);
}

void TavernSectionTemplateScaler::Sync() {
    constexpr float pieceLength = 15;
    // This must come first, as it puts the exit half a cell inside the end, and the tavern's door
    // then moves to the end itself.
    DefaultSectionTemplateScaler::Sync();
    auto& measures = Measures();
    glm::vec2 half = measures.size / 2.f;
    MoveAlong(Exit(), half.y);
    Piece("Start Side").SetLocalPosition({0, 0, -half.y});
    Piece("Start Side").SetActive(measures.bottomWidth < 0);
    Piece("Finish Side").SetLocalPosition({0, 0, half.y});
    Piece("Finish Side").SetActive(measures.topWidth < 0);
    // A length of 50 needs four pieces, less two, so 2 copies are made at 15 and 30. Moving the
    // side back by 15 centres the row again. Up to a length of 30 the model stands alone.
    int copies = std::max(0, int(std::ceil(measures.size.y / pieceLength)) - 2);
    for (auto [name, x] : {std::pair("Left Side", -half.x), std::pair("Right Side", half.x)}) {
        auto& side = Piece(name);
        auto& model = KeepModel(side);
        for (int i = 1; i <= copies; ++i) MoveAlong(model.Copy(&side), pieceLength * float(i));
        side.SetLocalPosition({x, 0, -pieceLength / 2 * float(copies)});
    }
}
