/*
 * Gives a section the look of its world. Both kinds of style translate their own fields into a
 * WorldKit, so that Furnish() needn't know which one it works for. Furnish() changes the section
 * in place: first the disguise and the plan, then ground and water, and finally the walls at the
 * ends, whose positions come from the section's measures.
 */
#include "battle/level/map/WorldStyle.h"

#include "battle/level/layout/SectionPlan.h"
#include "battle/level/layout/SectionTemplateScaler.h"
#include "engine/draw/ground/GroundView.h"

/// Builds a wall at one end of the section, from the passage outwards to beyond the edge of the screen.
static void LayEndWall(const WorldKit& kit, Object& section, float z, float passage, float width) {
    auto put = [&](const std::shared_ptr<Template>& prefab, float x) {
        if (prefab) prefab->Copy(&section).SetLocalPosition({x, 0, z});
    };
    // With a width of 11 and a passage of 9, pieces stand at 8.5, 7.5, 6.5 and 5.5 on both sides.
    // With a passage of 0 or -1 they go on down to 0.5, which closes the middle without placing a
    // piece twice.
    for (float x = std::floor(width / 2) + 3.5f; x > passage / 2; --x)
        for (float side : {-1.f, 1.f}) put(kit.wall, side * x);
    if (passage <= 0) return;
    put(kit.leftPost, -passage / 2);
    put(kit.rightPost, passage / 2);
}

void WorldKit::Furnish(Object& section) const {
    // Changes the section before the plan adds things to it, since these have the look of this world already.
    if (disguise) disguise->PutOn(section);
    // The plan is laid before the looks are applied, so that ground and water views it adds are
    // covered by the loops below.
    if (auto* plan = section.Find<SectionPlan>()) plan->Lay(*this);
    for (auto* view : section.FindAllInChildren<GroundView>()) view->look = ground;
    for (auto* view : section.FindAllInChildren<WaterView>()) view->Fill(water);
    auto* scaler = section.Find<SectionTemplateScaler>();
    if (!scaler) return;
    auto& measures = scaler->Measures();
    auto& exit = scaler->Exit();
    // Without an active exit, the wall stands half a unit beyond the floor: at 8.5 for a length of
    // 16. A `topWidth` of -1 passes through the minimum below and makes this wall closed.
    float far = exit.IsActiveSelf() ? exit.Local().position.z : measures.size.y / 2 + 0.5f;
    LayEndWall(*this, section, far, float(std::min(measures.topWidth, measures.gate)), measures.size.x);
    constexpr float heightOfPicture = 1.85f;  // so that the hero never stands on the wall behind him
    // Just a section without a predecessor gets a wall at its near end; elsewhere, the far wall of
    // the previous section stands at that border.
    if (measures.bottomWidth < 0)
        LayEndWall(*this, section, -measures.size.y / 2 - heightOfPicture, 0, measures.size.x);
}

// The kit points to the disguise inside this style, so it mustn't be used after the style is gone.
WorldKit WorldStyle::Kit() const {
    using enum MapItemType;
    return {.ground = tiles,
            .water = waterTex,
            .sides = worldStyleGlobalSideBuilder,
            .weather = weather,
            .wall = fenceMiddle,
            .leftPost = fencePilar,
            .rightPost = fencePilar,
            .items = {{Box, box1x1},
                      {Fence, {fencePilarMiddleStart}},
                      {Water, {water}},
                      {SpikeStatic, spikeStatic},
                      {SpikeDynamic, spikeDynamic},
                      {Saw, {saw}},
                      {Trap, trap},
                      {Lazer, {lazer}},
                      {Mine, mine}},
            .longBoxes = box2x1,
            .sawFloor = sawFloor,
            .disguise = &disguise};
}

// Angles are sorted into ranges, not matched exactly: 45 gives the post for 0, 135 the one for 90,
// and 270 the one for 180. Every negative angle gives the post for -90.
const std::shared_ptr<Template>& WorldObjects::GetPrefPalkaStolbik(float angle) const {
    if (angle < 0) return prefPalkaStolbikMinus90;
    return angle < 90 ? prefPalkaStolbik0 : angle < 180 ? prefPalkaStolbik90 : prefPalkaStolbik180;
}

WorldKit WorldObjects::Kit() const {
    using enum MapItemType;
    // This style stores three separate pieces instead of a builder, so each call wraps them in a
    // new one.
    auto sides = std::make_shared<WorldStyleGlobalSideBuilder>();
    sides->start = mapStart;
    sides->middle = mapMiddle;
    sides->finish = mapEnd;
    return {.ground = tiles,
            .water = waterTex,
            .sides = sides,
            .weather = weather,
            .wall = prefPalkaMiddle0,
            .leftPost = GetPrefPalkaStolbik(-90),
            .rightPost = GetPrefPalkaStolbik(90),
            .items = {{Box, prefBoxBase},
                      {Fence, {prefPalka}},
                      {Water, {water}},
                      {SpikeStatic, {spikeStatic}},
                      {SpikeDynamic, {spikeDynamic}},
                      {Saw, {saw}},
                      {Trap, {trap}},
                      {Lazer, {lazer}},
                      {Mine, {mine}}},
            .longBoxes = {prefBox2x1},
            .sawFloor = sawFloor};
}
