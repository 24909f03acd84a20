/*
 * Turns the objects under a map's root into the list of sections that are played. One of two
 * readers collects the sections, while the pipeline chooses among variants or slots, and both
 * readers fill their entries through ReadSection(). From then on, both kinds are treated alike:
 * neighbours learn each other's widths, then sections are furnished and get their exits, and
 * finally the sides are built. Fitting comes before furnishing, because the end walls depend on
 * the neighbours' widths.
 */
#include "battle/level/map/SectionParser.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>

#include "battle/level/layout/SectionTemplateScaler.h"
#include "battle/level/map/MapItems.h"
#include "battle/level/modes/IMapPipeline.h"
#include "battle/level/modes/LevelInfo.h"
#include "battle/level/walls/Gates.h"
#include "battle/level/walls/SectionWall.h"
#include "engine/base/Error.h"
#include "engine/base/Letters.h"
#include "engine/draw/ground/GroundView.h"
#include "engine/navigation/NavSurface.h"

static constexpr std::string_view sectionMark = "[Section";

/// The section's row in the balance, or default values, since a map may have more sections than the balance.
static LevelSection MetaOf(int section, const IMapSource& source) {
    if (auto* row = source.GetSectionInfo(section)) return *row;
    return {.enemyProgression = {1, 1}, .sectionOneTimeKeysReward = 0, .enemyLevel = 1, .drops = {}};
}

// The section's area takes its extents from the floor's collider but its centre from the root, so
// the root must already be in its final place when this is called. The camera's area is optional,
// unlike the floor and the style.
static SectionData ReadSection(Object& root, int idx, std::string name, std::shared_ptr<IWorldStyleData> style,
                               const IMapSource& source) {
    auto* floor = root.FindChild("Floor");
    auto* ground = floor ? floor->Find<Collider>() : nullptr;
    if (!ground) throw Error(fmt::format("the section {} has no floor", root.Path()));
    if (!style) throw Error(fmt::format("the section {} has no style", root.Path()));
    SectionData section;
    section.idx = idx;
    section.name = section.originalName = std::move(name);
    section.sectionRoot = &root;
    section.bounds = {root.Position(), ground->Bounds().extents};
    if (auto* seen = root.FindChild("CamRect")) section.camSection = seen->Find<BoxCollider>();
    section.worldStyleData = style;
    section.meta = MetaOf(idx, source);
    for (auto* drop : root.FindAllInChildren<IAnyDrop>()) section.drop.emplace_back(drop);
    for (auto* surface : root.FindAllInChildren<NavSurface>()) section.surfaces.emplace_back(surface);
    return section;
}

// ---- Sections that are objects of the scene

static int NumberOf(const Object& section) {
    // For "[Section 3] - bridge", the mark and the space after it are cut off, which leaves "3] -
    // bridge", and the number read up to the bracket is 3. The cut is limited to the length of the
    // text, since a name may consist of the mark alone; that name is then refused.
    std::string_view text = section.name;
    int number = -1;
    text.remove_prefix(std::min(text.size(), sectionMark.size() + 1));
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end == text.data() + text.size() || *end != ']')
        throw Error(fmt::format("\"{}\" should be called like \"[Section 3] - bridge\"", section.name));
    return number;
}

static std::string ShortName(std::string_view name) {
    name.remove_prefix(name.rfind('-') + 1);  // without a dash, this removes nothing
    return std::string(Trimmed(name));
}

static std::vector<SectionData> ParseSection(MapInfo& map, const IMapSource& source, IMapPipeline& pipeline) {
    std::map<int, std::vector<SectionData>> variants;
    std::map<int, ISectionWall*> walls;  // by the number of the section whose exit they close
    ISectionWall* lastWall = nullptr;
    int last = -1;
    for (auto* child : map.Owner().Children()) {
        bool isSection = child->name.starts_with(sectionMark);
        // A wall is assigned when the next number begins: with the children section 0, wall,
        // section 1, reaching section 1 stores the wall under 0. This must come before the lookup
        // of the child's own wall below, or that one would go to the previous section.
        if (isSection && last != -1 && NumberOf(*child) != last) walls[last] = std::exchange(lastWall, nullptr);
        if (auto* wall = child->Find<ISectionWall>()) lastWall = wall;
        if (!isSection) continue;
        last = NumberOf(*child);
        auto& variant = variants[last].emplace_back(ReadSection(*child, last, child->name, map.worldObjects, source));
        variant.name = ShortName(child->name);
        variant.variantIndex = int(variants[last].size()) - 1;
    }
    std::vector<SectionData> sections;
    for (auto& [number, choice] : variants) {
        // The numbers may start anywhere but can't have gaps. With sections 1 and 3, one section
        // is done when 3 comes up, so 1 + 1 = 2 is expected and the map is refused.
        if (number != variants.begin()->first + int(sections.size()))
            throw Error(fmt::format("there is no section before number {}", number));
        std::size_t played = pipeline.GetSectionFromVariants(number, choice);
        for (std::size_t i = 0; i < choice.size(); ++i)
            if (i != played) choice[i].sectionRoot->Destroy();
        sections.push_back(std::move(choice[played]));
        // A number without a wall gets null here, and ParseSections() then looks for an exit in
        // the section itself.
        sections.back().sectionWall = walls[number];
    }
    return sections;
}

// ---- Sections that are made from templates

static std::vector<MapItemSection*> TakeSequence(Object& root, IMapPipeline& pipeline) {
    std::vector<MapItemSection*> slots;
    for (auto* child : root.Children())
        if (auto* slot = child->Find<MapItemSection>()) slots.push_back(slot);
    auto sequence = pipeline.GetSectionSequence(slots);
    // The chosen slots move directly under the root first, so that one taken from a pool doesn't
    // depend on the pool's object, which the next loop may destroy. That loop runs over a copy of
    // the children, because destroying them may change the root's list.
    for (auto* slot : sequence) slot->Owner().SetParent(&root);
    for (auto* child : std::vector(root.Children()))
        if (!std::ranges::count(sequence, child->Find<MapItemSection>())) child->Destroy();
    return sequence;
}

static std::vector<SectionData> ParseSection2(MapInfo& map, const IMapSource& source, IMapPipeline& pipeline) {
    std::vector<SectionData> sections;
    float end = 0;
    for (auto* slot : TakeSequence(map.Owner(), pipeline)) {
        auto& name = slot->Owner().name;
        auto* section = slot->data ? slot->data->Copy(&slot->Owner()).Find<SectionTemplateScaler>() : nullptr;
        if (!section) throw Error(fmt::format("the slot {} has no section", name));
        float length = section->Measures().size.y;
        // The first section is centred on the origin, and later ones begin where the one before
        // ends. With lengths 16 and 20, `end` starts at -8, the first section lies at 0, `end`
        // becomes 8, and the second lies at 18.
        if (sections.empty()) end = -length / 2;
        section->Owner().SetPosition({0, 0, end + length / 2});
        end += length;
        auto style = slot->worldStyle ? slot->worldStyle : map.worldObjects;
        sections.push_back(ReadSection(section->Owner(), int(sections.size()), name, style, source));
    }
    return sections;
}

// ---- Connecting the sections

static void FitTogether(std::vector<SectionData>& sections) {
    // Widths are rounded up to whole units, for example 10.4 to 11. An index past the last section
    // gives -1, the mark for a missing neighbour.
    auto widthOf = [&](std::size_t i) {
        return i < sections.size() ? int(std::ceil(sections[i].bounds.Size().x)) : -1;
    };
    for (std::size_t i = 0; i < sections.size(); ++i) {
        auto* measures = sections[i].sectionRoot->Find<SectionTemplate>();
        auto* scaler = sections[i].sectionRoot->Find<SectionTemplateScaler>();
        if (!measures || !scaler) continue;
        measures->bottomWidth = i ? widthOf(i - 1) : -1;
        measures->topWidth = widthOf(i + 1);
        scaler->SyncSectionWalls();
    }
}

// A bare collider takes precedence and gets a new wall component. Without one, a ready wall is
// searched for in the section, and the result may be null.
static ISectionWall* OwnExit(Object& root) {
    auto* bare = root.FindChild("SectionWallCollider");
    auto* box = bare ? bare->Find<BoxCollider>() : nullptr;
    if (!box) return root.FindInChildren<ISectionWall>(Object::Look::All);
    auto& wall = bare->Add<SimpleOneColliderSectionWall>();
    wall.Init(*box, root.FindAllInChildren<SectionWall>());
    return &wall;
}

/// The walls beside the exit of a section stand on the ground of the next one, so they are also obstacles there.
static void TakeOverWalls(const SectionData& before, SectionData& section) {
    // The test uses the collider's near edge, so side walls that merely reach past the border
    // don't count. If the ground ends at z = 8, walls that begin beyond 7.9 are taken.
    for (auto* collider : before.sectionRoot->FindAllInChildren<Collider>())
        if (collider->Bounds().Min().z > before.bounds.Max().z - 0.1f) section.colliders.emplace_back(collider);
}

/// The camera shows at least the width of the first section, so the banks of narrower ones are wider.
static void WidenBanks(const std::vector<SectionData>& sections) {
    // If the first section's half width is 5.5 and this one's is 4, the border grows by 1.5; wider
    // sections gain nothing. The value is added to the border, so a second call would widen it
    // again.
    for (auto& section : sections)
        if (auto* ground = section.sectionRoot->FindChild("Floor")->Find<GroundView>())
            ground->border += std::max(0.f, sections.front().bounds.extents.x - section.bounds.extents.x);
}

/// The sides begin at the edge of the narrowest section, so that there is no gap beside it. They reach under the ground
/// of wider sections.
static void BuildSides(MapInfo& map, const std::vector<SectionData>& sections) {
    auto &first = sections.front(), &last = sections.back();
    Bounds start = first.bounds, end = last.bounds;
    for (auto& section : sections) start.extents.x = std::min(start.extents.x, section.bounds.extents.x);
    end.extents.x = start.extents.x;
    auto& sides = Object::Make("[SIDES]", &map.Owner());
    auto kit = first.worldStyleData->Kit();
    if (auto builder = map.worldStyleGlobalSideBuilder ? map.worldStyleGlobalSideBuilder : kit.sides)
        builder->Build(sides, first.sectionRoot->Position(), start, last.sectionRoot->Position(), end);
    if (kit.weather) kit.weather->Copy(&map.Owner());
}

std::vector<SectionData> ParseSections(MapInfo& map, const IMapSource& source, IMapPipeline& pipeline) {
    auto sections = (map.isVersion2 ? ParseSection2 : ParseSection)(map, source, pipeline);
    if (sections.empty()) throw Error("the map has no sections");
    FitTogether(sections);
    for (std::size_t i = 0; i < sections.size(); ++i) {
        auto& section = sections[i];
        auto& root = *section.sectionRoot;
        // Furnishing comes before the searches below, so that they also find the objects it adds.
        section.worldStyleData->Kit().Furnish(root);
        section.soundMetadata = {.hasWater = root.FindInChildren<MapItemWater>() != nullptr,
                                 .worldType = source.WorldType()};
        if (!section.sectionWall) section.sectionWall = OwnExit(root);
        if (i > 0) TakeOverWalls(sections[i - 1], section);
    }
    WidenBanks(sections);
    BuildSides(map, sections);
    return sections;
}
