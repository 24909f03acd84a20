/*
 * Fits the named children of a section to its size and to the widths of its neighbours. Sync()
 * adapts everything and ends with SyncSectionWalls(), which is enough by itself when just a
 * neighbour's width or the gate has changed. The end walls and the exit both take their opening
 * from Passage(), so they agree.
 */
#include "battle/level/map/SectionTemplate.h"

#include <fmt/format.h>

#include "battle/level/map/MapItems.h"
#include "engine/base/Error.h"
#include "engine/draw/GroundView.h"
#include "engine/physics/Collider.h"

Object& SectionTemplate::Piece(const std::string& name) const {
    auto* piece = Owner().FindChild(name);
    if (!piece) throw Error(fmt::format("the section {} has no \"{}\"", Owner().name, name));
    return *piece;
}

static void Resize(Object& piece, float x, float z) {
    auto* box = piece.Find<BoxCollider>();
    box->SetSize({x, box->Size().y, z});
}

void SectionTemplate::Sync() {
    auto& floor = Piece("Floor");
    Resize(floor, size.x, size.y);
    if (auto* ground = floor.Find<GroundView>()) ground->size = size;
    Resize(Piece("CamRect"), size.x, size.y);
    for (auto [name, side] : {std::pair("Left Wall", -1.f), std::pair("Right Wall", 1.f)}) {
        auto& wall = Piece(name);
        float thickness = wall.Find<BoxCollider>()->Size().x;
        // The wall's inner face lies on the edge of the floor: with a width of 11 and a thickness
        // of 1, the centre is at 6 and the face at 5.5.
        wall.SetLocalPosition({side * (size.x + thickness) / 2, 0, 0});
        Resize(wall, thickness, size.y + 2);
    }
    Piece("Start").SetLocalPosition({0, 0, 3.5f - size.y / 2});
    SyncSectionWalls();
}

void SectionTemplate::SyncSectionWalls() {
    UpdateTopBottomWalls("Top", topWidth, 1);
    UpdateTopBottomWalls("Bottom", bottomWidth, -1);
    RebuildSectionWall();
}

float SectionTemplate::Passage(int connectWidth) const {
    // A missing neighbour, -1, gives 0, which means closed. Widths of 11 and 9 with a gate of 100
    // give 9.
    return std::max(0.f, std::min({size.x, float(connectWidth), float(gate)}));
}

/// Left and right of the passage, as far as the wider of the two sections reaches. Where two sections meet, the walls
/// of the later one close both.
void SectionTemplate::UpdateTopBottomWalls(const std::string& kind, int connectWidth, float sign) {
    // With widths of 11 and 9 and a wide gate, a wall reaches from 4.5 to 5.7, so it is 1.2 wide
    // and centred at 5.1.
    float from = Passage(connectWidth) / 2, to = std::max(size.x, float(connectWidth)) / 2 + 0.2f;
    for (auto [name, side] : {std::pair(" Wall Left", -1.f), std::pair(" Wall Right", 1.f)}) {
        auto& wall = Piece(kind + name);
        auto* box = wall.Find<MapItemBox>();
        box->size.x = to - from;
        box->Fit();
        wall.SetLocalPosition({side * (from + to) / 2, 0, sign * (size.y + box->size.z) / 2});
        wall.SetActive(sign < 0 || connectWidth < 0);
    }
}

/// As many pieces, each 2 wide, as the passage needs.
void SectionTemplate::RebuildSectionWall() {
    auto& wall = Piece("Section Wall");
    wall.SetLocalPosition({0, 0, size.y / 2 - 0.705f});
    Resize(wall, size.x + 2, wall.Find<BoxCollider>()->Size().z);
    auto pieces = wall.Children();
    // The first piece is the model for the others and is kept even when hidden; removing the rest
    // lets this run repeatedly without piling up copies.
    for (std::size_t i = 1; i < pieces.size(); ++i) pieces[i]->Destroy();
    // A passage of 9 needs 5 pieces, at x = -4, -2, 0, 2 and 4.
    int count = int(std::ceil(Passage(topWidth) / 2));
    pieces[0]->SetActive(count > 0);
    for (int i = 0; i < count; ++i) {
        auto& piece = i ? pieces[0]->Copy(&wall) : *pieces[0];
        piece.SetLocalPosition({2 * i - count + 1, 0, 0});
    }
}
