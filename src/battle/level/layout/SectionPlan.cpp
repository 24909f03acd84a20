/*
 * Turns rows of letters into a grid of MapItem cells, and the grid into objects made from the
 * world's kit. Read checks the rows and asks ItemAt about each cell, which may follow neighbouring
 * letters to measure a rail or a long block. Lay needs the finished grid before it places
 * anything, because colliders and water pictures depend on the cells around them. An ItemLayer
 * then creates the objects under the section's root and sets up their parts.
 */
#include "battle/level/layout/SectionPlan.h"

#include <fmt/format.h>
#include <algorithm>

#include "battle/level/hazards/Lazer.h"
#include "battle/level/hazards/Saw.h"
#include "battle/level/layout/WaterIndexCalculator.h"
#include "battle/level/look/WaterView.h"
#include "battle/level/map/MapItems.h"
#include "battle/level/map/WorldStyle.h"
#include "engine/base/Error.h"
#include "engine/physics/Collider.h"

// ---- Reading the letters of a map

static std::string LettersOf(std::string row) {
    std::erase(row, ' ');
    return row;
}

static glm::ivec2 RailStep(int sawDirection) {
    return sawDirection == 0 ? glm::ivec2(0, 1) : glm::ivec2(1, 0);
}

char SectionPlan::At(glm::ivec2 cell) const {
    // Everything outside the plan reads as nothing, which also ends the loops that follow a rail
    // or a long block across the edge.
    if (cell.x < 0 || cell.y < 0 || cell.y >= int(rows.size())) return '.';
    // The text has the exit at the top, but cells are counted from the entrance: of three rows,
    // cell.y 0 reads rows[2]. Spaces must go first, or they would shift the columns.
    auto row = LettersOf(rows[rows.size() - 1 - std::size_t(cell.y)]);
    return cell.x < int(row.size()) ? row[std::size_t(cell.x)] : '.';
}

MapItem SectionPlan::SawAt(glm::ivec2 cell) const {
    // A rail across the section is tried before one along it, so a saw that touches both kinds
    // takes the '-'. For "--S-", before is 2 and after is 1, which gives a rail of 4 cells with
    // the saw starting at index 2.
    for (auto [direction, rail] : {std::pair(1, '-'), std::pair(0, '|')}) {
        int before = 0, after = 0;
        while (At(cell - RailStep(direction) * (before + 1)) == rail) ++before;
        while (At(cell + RailStep(direction) * (after + 1)) == rail) ++after;
        if (before + after > 0)
            return MapItem(MapItemType::Saw, {}, 0, 0, direction, before + after + 1, 0, before, 1, sawMul);
    }
    throw Error(fmt::format("a saw of {} has no rail", Owner().name));
}

std::optional<MapItem> SectionPlan::ItemAt(glm::ivec2 cell) const {
    using enum MapItemType;
    static const std::map<char, MapItemType> plain{{'o', Box},          {'#', Fence}, {'~', Water}, {'^', SpikeStatic},
                                                   {'!', SpikeDynamic}, {'T', Trap},  {'*', Mine}};
    char letter = At(cell);
    if (auto found = plain.find(letter); found != plain.end()) return MapItem(found->second);
    // The digit itself is the number of beams, so '3' becomes a lazerCount of 3. The arguments
    // before it are the defaults.
    if (letter >= '1' && letter <= '4') return MapItem(Lazer, {}, 0, 0, -1, 0, 0, 0, letter - '0');
    if (letter == 'S') return SawAt(cell);
    if (letter == '=') {
        int before = 0;
        while (At(cell - glm::ivec2(before + 1, 0)) == '=') ++before;
        // A long block covers two cells, and its left one carries the item. In "====" the counts
        // are 0, 1, 2 and 3, so blocks start at the first and third cell, and the others stay
        // empty.
        if (before % 2 == 0) return MapItem(Box, "2x1");
    } else if (letter != '.' && letter != '-' && letter != '|') {
        throw Error(fmt::format("the plan of {} has a '{}'", Owner().name, letter));
    }
    return {};
}

MapBuilder::Section SectionPlan::Read() const {
    MapBuilder::Section section;
    section.Root = &Owner();
    // Both sizes are equal, so CalculatePosition puts the middle of the plan at the section's
    // origin. The first row sets the width that the others are checked against.
    section.Size = section.OutsideSize = {rows.empty() ? 0 : LettersOf(rows[0]).size(), rows.size()};
    for (auto& row : rows)
        if (int(LettersOf(row).size()) != section.Size.x)
            throw Error(fmt::format("the rows in the plan of {} differ in length", Owner().name));
    for (int x = 0; x < section.Size.x; ++x) {
        auto& column = section.Items.emplace_back();
        for (int y = 0; y < section.Size.y; ++y) {
            auto& cell = column.emplace_back();
            if (auto item = ItemAt({x, y})) cell.push_back(*item);
        }
    }
    return section;
}

// ---- Placing objects

namespace {

/// The templates of `choice` that are in `wanted`, or all of `choice` if there is none,
/// as in a world with other blocks.
WorldKit::Choice Only(const std::vector<std::shared_ptr<Template>>& wanted, const WorldKit::Choice& choice) {
    // Templates are compared by pointer, and the order of `choice` is kept. An empty `wanted`
    // matches nothing, and so ends in the same fallback as a list without a match.
    WorldKit::Choice found;
    std::ranges::copy_if(choice, std::back_inserter(found),
                         [&](auto& prefab) { return std::ranges::find(wanted, prefab) != wanted.end(); });
    return found.empty() ? choice : found;
}

// Creates the objects for the items of one section. It keeps references to the section and the
// kit, so both must outlive it.
class ItemLayer {
public:
    ItemLayer(MapBuilder::Section& section, const WorldKit& kit) : section(section), kit(kit) {}

    void Lay(const MapItem& item, glm::ivec2 cell) {
        switch (item.itemType) {
            case MapItemType::Water:
                return LayWater(cell);
            case MapItemType::Saw:
                return LaySaw(item, cell);
            case MapItemType::Lazer:
                Part<Lazer>(Put(kit.items.at(item.itemType), cell)).count = item.lazerCount;
                return;
            default:
                // Put centres the block on its left cell; half a unit to the right, half the width
                // of a cell, brings it to the middle of its two cells.
                if (item.name == "2x1")
                    Put(kit.longBoxes, cell).SetLocalPosition(section.CalculatePosition(cell) + glm::vec3(0.5f, 0, 0));
                else
                    JoinNeighbours(Put(kit.items.at(item.itemType), cell), item.itemType, cell);
        }
    }

private:
    /// The cell determines which of several templates is chosen, so that a section always looks the same.
    Object& Put(const WorldKit::Choice& choice, glm::ivec2 cell) {
        // The last term shifts the pattern after every third column. Cell 4, 2 gives 8 + 6 + 1 =
        // 15, so of four templates it takes the one at index 3.
        auto prefab =
            choice.empty() ? nullptr : choice[std::size_t(cell.x * 2 + cell.y * 3 + cell.x / 3) % choice.size()];
        if (!prefab)
            throw Error(fmt::format("the style of its world has no template for cell {}, {} of {}", cell.x, cell.y,
                                    section.Root->name));
        // The context keeps its default isEditor of false, so Create returns a copy here and not
        // nullptr.
        auto& object = *context.Create(*prefab, *section.Root);
        object.SetLocalPosition(section.CalculatePosition(cell));
        section.AllSpawnedObjects.emplace_back(&object);
        return object;
    }

    template <class T>
    static T& Part(Object& object) {
        auto* part = object.Find<T>();
        if (!part) throw Error(fmt::format("{} has no {}", object.name, TypeOf<T>().name));
        return *part;
    }

    /// If the next cell has the same, a collider with round edges reaches into it. Otherwise there would be a notch
    /// between the two, which would hold the hero who walks along them.
    void JoinNeighbours(Object& object, MapItemType type, glm::ivec2 cell) const {
        auto* body = object.Find<BoxCollider>();
        if (!body || body->Rounding() == 0) return;
        // Works on the two corners, so that one side can grow while the opposite one stays. A box
        // of width 1 with rounding 0.2 and a neighbour on the right goes from -0.5 to 0.7, which
        // makes its width 1.2 and its centre 0.1.
        glm::vec3 low = body->Centre() - body->Size() / 2.f, high = body->Centre() + body->Size() / 2.f;
        auto reach = [&](glm::ivec2 way) { return Has(section.Items, cell + way, type) ? body->Rounding() : 0; };
        low -= glm::vec3(reach({-1, 0}), 0, reach({0, -1}));
        high += glm::vec3(reach({1, 0}), 0, reach({0, 1}));
        body->SetSize(high - low);
        body->SetCentre((low + high) / 2.f);
    }

    void LayWater(glm::ivec2 cell) {
        auto& water = Put(kit.items.at(MapItemType::Water), cell);
        JoinNeighbours(water, MapItemType::Water, cell);
        auto& tile = Part<MapItemWater>(water);
        tile.position = cell;
        tile.spriteIndex = WaterIndexCalculator::GetWaterSpriteIndex(section.Items, cell);
    }

    void LaySaw(const MapItem& item, glm::ivec2 cell) {
        // SawAt fills in all three optional values, so they can be read unchecked. A saw in column
        // 5 with start point 2 and size 4 gets a rail from column 3 to column 6.
        glm::ivec2 step = RailStep(*item.sawDirection), first = cell - step * *item.sawStartPoint;
        int last = *item.sawSize - 1;
        for (int i = 0; i <= last; ++i) {
            auto& rail = Put({kit.sawFloor}, first + step * i);
            rail.SetLocalRotation(FromAngles({0, 90 * *item.sawDirection, 0}));
            Part<SawFloor>(rail).isStart = i == 0;
            Part<SawFloor>(rail).isFinish = i == last;
        }
        auto& saw = Part<Saw>(Put(kit.items.at(MapItemType::Saw), first));
        // The object was put at the first cell of the rail. The saw gets the cell of its letter as
        // its basic point, and the last cell of the rail as its target.
        saw.basicPositionPoint = section.CalculatePosition(cell);
        saw.targetPosition = section.CalculatePosition(first + step * last);
        saw.speedMul = item.sawMul;
    }

    MapBuilder::BuildContext context;
    MapBuilder::Section& section;
    const WorldKit& kit;
};

}  // namespace

void SectionPlan::Lay(const WorldKit& world) const {
    auto section = Read();
    // The blocks are narrowed in a copy, so the world's kit stays complete for other sections.
    auto kit = world;
    kit.items[MapItemType::Box] = Only(blocks, world.items.at(MapItemType::Box));
    kit.longBoxes = Only(blocks, world.longBoxes);
    ItemLayer layer(section, kit);
    for (int x = 0; x < section.Size.x; ++x)
        for (int y = 0; y < section.Size.y; ++y)
            for (auto& item : section.Items[std::size_t(x)][std::size_t(y)]) layer.Lay(item, {x, y});
}
