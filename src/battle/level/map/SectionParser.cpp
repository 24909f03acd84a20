#include "battle/level/map/SectionParser.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>

#include "battle/level/map/MapItems.h"
#include "battle/level/map/SectionTemplate.h"
#include "battle/level/modes/IMapPipeline.h"
#include "battle/level/modes/LevelInfo.h"
#include "engine/base/Error.h"
#include "engine/base/Letters.h"
#include "engine/draw/GroundView.h"
#include "engine/draw/PondView.h"
#include "engine/navigation/NavSurface.h"

static constexpr std::string_view sectionMark = "[Section";

/// From the balance; a map may have more sections than that.
static LevelSection MetaOf(int section, const IMapSource& source) {
    if (auto* row = source.GetSectionInfo(section)) return *row;
    return {.enemyProgression = {1, 1}, .sectionOneTimeKeysReward = 0, .enemyLevel = 1, .drops = {}};
}

static SectionData ReadSection(Object& root, int idx, std::string name, std::shared_ptr<WorldStyle> style,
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
    style->Dress(root);
    for (auto* surface : root.FindAllInChildren<NavSurface>()) section.surfaces.emplace_back(surface);
    section.soundMetadata = {.hasWater = root.FindInChildren<PondView>() != nullptr, .worldType = source.WorldType()};
    return section;
}

// ---- sections that stand in the scene

static int NumberOf(const Object& section) {
    std::string_view text = section.name;
    int number = -1;
    text.remove_prefix(std::min(text.size(), sectionMark.size() + 1));
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end == text.data() + text.size() || *end != ']')
        throw Error(fmt::format("\"{}\" should be called like \"[Section 3] - bridge\"", section.name));
    return number;
}

static std::string ShortName(std::string_view name) {
    name.remove_prefix(name.rfind('-') + 1);  // all of it when there is none
    return std::string(Trimmed(name));
}

static std::vector<SectionData> ParseSection(MapInfo& map, const IMapSource& source, IMapPipeline& pipeline) {
    std::map<int, std::vector<SectionData>> variants;
    std::map<int, ISectionWall*> walls;  // by the section that they close
    int last = -1;
    for (auto* child : map.Owner().Children()) {
        if (auto* wall = child->Find<ISectionWall>()) walls[last] = wall;
        if (!child->name.starts_with(sectionMark)) continue;
        last = NumberOf(*child);
        auto& variant = variants[last].emplace_back(ReadSection(*child, last, child->name, map.worldObjects, source));
        variant.name = ShortName(child->name);
        variant.variantIndex = int(variants[last].size()) - 1;
    }
    std::vector<SectionData> sections;
    for (auto& [number, choice] : variants) {
        if (number != variants.begin()->first + int(sections.size()))
            throw Error(fmt::format("there is no section before number {}", number));
        std::size_t played = pipeline.GetSectionFromVariants(number, choice);
        for (std::size_t i = 0; i < choice.size(); ++i)
            if (i != played) choice[i].sectionRoot->Destroy();
        sections.push_back(std::move(choice[played]));
        auto* own = sections.back().sectionRoot->FindInChildren<ISectionWall>(Object::Look::All);
        sections.back().sectionWall = walls[number] ? walls[number] : own;
    }
    return sections;
}

// ---- sections out of templates

static std::vector<MapItemSection*> TakeSequence(Object& root, IMapPipeline& pipeline) {
    std::vector<MapItemSection*> slots;
    for (auto* child : root.Children())
        if (auto* slot = child->Find<MapItemSection>()) slots.push_back(slot);
    auto sequence = pipeline.GetSectionSequence(slots);
    for (auto* slot : sequence) slot->Owner().SetParent(&root);
    for (auto* child : std::vector(root.Children()))
        if (!std::ranges::count(sequence, child->Find<MapItemSection>())) child->Destroy();
    return sequence;
}

static void FitTogether(const std::vector<SectionTemplate*>& templates) {
    auto widthOf = [&](std::size_t i) { return i < templates.size() ? int(std::ceil(templates[i]->size.x)) : -1; };
    for (std::size_t i = 0; i < templates.size(); ++i) {
        templates[i]->bottomWidth = i ? widthOf(i - 1) : -1;
        templates[i]->topWidth = widthOf(i + 1);
        templates[i]->SyncSectionWalls();
    }
}

/// Nobody sees where the world ends: the hedges of both sides grow into each other.
static void GrowThicket(const SectionData& section, float direction, Object& sides) {
    constexpr float depth = 24;
    auto& thicket = Object::Make("Thicket", &sides);
    thicket.SetPosition(section.bounds.centre + glm::vec3(0, 0, direction * (section.bounds.extents.z + depth / 2)));
    auto& ground = thicket.Add<GroundView>();
    ground.size = {-0.8f, depth};
    ground.border = section.bounds.extents.x + 2.5f;
}

static std::vector<SectionData> ParseSection2(MapInfo& map, const IMapSource& source, IMapPipeline& pipeline) {
    std::vector<SectionData> sections;
    std::vector<SectionTemplate*> templates;
    float end = 0;
    for (auto* slot : TakeSequence(map.Owner(), pipeline)) {
        auto& name = slot->Owner().name;
        auto* section = slot->data ? slot->data->Copy(&slot->Owner()).Find<SectionTemplate>() : nullptr;
        if (!section) throw Error(fmt::format("the slot {} has no section", name));
        float half = section->size.y / 2;
        if (sections.empty()) end = -half;
        section->Owner().SetPosition({0, 0, end + half});
        end += section->size.y;
        auto style = slot->worldStyle ? slot->worldStyle : map.worldObjects;
        sections.push_back(ReadSection(section->Owner(), int(sections.size()), name, style, source));
        sections.back().sectionWall = section->Owner().FindInChildren<ISectionWall>(Object::Look::All);
        templates.push_back(section);
    }
    FitTogether(templates);
    return sections;
}

std::vector<SectionData> ParseSections(MapInfo& map, const IMapSource& source, IMapPipeline& pipeline) {
    auto sections = (map.isVersion2 ? ParseSection2 : ParseSection)(map, source, pipeline);
    if (sections.empty()) throw Error("the map has no sections");
    auto& sides = Object::Make("[SIDES]", &map.Owner());
    GrowThicket(sections.front(), -1, sides);
    GrowThicket(sections.back(), 1, sides);
    if (map.worldObjects) map.worldObjects->Dress(sides);
    return sections;
}
