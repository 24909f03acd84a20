/*
 * Lets a tester decide which parts a map is built from, while `Execute` waits for `completed`. For
 * slots, `Offer` first fills `Sections` and `Pools`. The buttons then either finish at once or
 * open the manual page, where each `SelectSection` moves one slot into `ResultSequence` and
 * rebuilds the list. Pools are dropped as soon as they have no slots left, so that a pick from a
 * pool finds something.
 */
#include "debug/pickers/ManualSelectors.h"

#include <algorithm>

#include "debug/panel/DebugRow.h"
#include "engine/base/AnyOf.h"
#include "engine/ui/controls/Button.h"

Routine ManualSelector::Execute() {
    completed = false;
    // Also ends if the selector is destroyed, or the waiting routine would never go on.
    co_await Until([self = Ref<ManualSelector>(this)] { return !self || self->completed; });
}

void ManualSceneVariantSelector::SelectIndex(int idx) {
    Selected = idx;
    Complete();
}

// ---- ManualSectionSelector

void ManualSectionSelector::OnStart() {
    w1->SetActive(true);
    w2->SetActive(false);
}

static ManualSectionSelector::Slots SlotsBelow(const Object& holder) {
    ManualSectionSelector::Slots slots;
    for (auto* child : holder.Children())
        if (auto* slot = child->Find<MapItemSection>()) slots.emplace_back(slot);
    return slots;
}

static void LeaveOutLinks(ManualSectionSelector::Slots& slots) {
    std::erase_if(slots, [](auto& slot) { return slot->onlyLink; });
}

void ManualSectionSelector::Offer(const Object& root) {
    Sections = SlotsBelow(root);
    std::ranges::stable_sort(Sections, {}, [](auto& slot) { return slot->index; });
    // A child of the root that isn't a slot itself is taken as the holder of a pool.
    for (auto* child : root.Children())
        if (auto pool = SlotsBelow(*child); !child->Find<MapItemSection>()) {
            LeaveOutLinks(pool);
            Pools.emplace_back(child, pool);
        }
    ForgetEmptyPools();
}

void ManualSectionSelector::ForgetEmptyPools() {
    std::erase_if(Pools, [](auto& pool) { return pool.second.empty(); });
    // Must run after the empty pools are gone, since a link is judged by whether its pool is still
    // listed. Sections that are more than a link stay.
    std::erase_if(Sections, [&](auto& slot) {
        return slot->onlyLink && !std::ranges::count(Pools, slot->pool, [](auto& pool) { return pool.first; });
    });
}

void ManualSectionSelector::ByDefault() {
    ResultSequence.reset();
    ForceFirstRun = false;
    Complete();
}

void ManualSectionSelector::ByDefaultFirstRun() {
    ByDefault();
    // Set after `ByDefault`, which clears it.
    ForceFirstRun = true;
}

void ManualSectionSelector::All() {
    ResultSequence = GetAllAvailable();
    Complete();
}

void ManualSectionSelector::Complete() {
    // If the tester has chosen nothing, the game chooses the sections.
    if (ResultSequence && ResultSequence->empty()) ResultSequence.reset();
    completed = true;
}

// ---- choosing sections by hand

void ManualSectionSelector::Manual() {
    ForceFirstRun = true;
    w1->SetActive(false);
    w2->SetActive(true);
    allItemsContentTemplate->SetActive(false);
    selectedItemsContentTemplate->SetActive(false);
    BuildList();
}

void ManualSectionSelector::AddRecomendation() {
    if (currentRecomendation) SelectSection(*currentRecomendation);
}

// Stops at 50 chosen sections or when `Sections` is empty, so slots in pools may remain unchosen.
// `GetRecomendation` has a section to return as long as `Sections` isn't empty.
void ManualSectionSelector::AutoFill() {
    while (!Sections.empty() && (!ResultSequence || ResultSequence->size() < 50)) SelectSection(*GetRecomendation());
    Complete();
}

void ManualSectionSelector::SelectSection(MapItemSection& section) {
    if (!ResultSequence) ResultSequence.emplace();
    ResultSequence->emplace_back(&section);
    auto isIt = [&](auto& slot) { return slot == &section; };
    std::erase_if(Sections, isIt);
    for (auto& [holder, pool] : Pools) {
        if (!std::erase_if(pool, isIt)) continue;
        // A slot taken from a pool uses up one link to it: with two links and three slots in the
        // pool, one link and two slots are left.
        auto filled =
            std::ranges::find_if(Sections, [&](auto& slot) { return slot->onlyLink && slot->pool == holder; });
        if (filled != Sections.end()) Sections.erase(filled);
    }
    ForgetEmptyPools();
    AddDebugRow(*selectedItemsContentTemplate, section.Owner().name, selectedItemsContent.Get());
    BuildList();
}

void ManualSectionSelector::BuildList() {
    currentRecomendation = GetRecomendation();
    manualSelectDefaultButton->SetActive(bool(currentRecomendation));
    if (currentRecomendation)
        manualSelectDefaultButton->FindInChildren<Text>(Object::Look::All)
            ->SetValue(currentRecomendation->Owner().name);

    ClearContainer(*allItemsContent);
    for (auto& section : GetAllAvailable()) {
        auto& row = AddDebugRow(*allItemsContentTemplate, section->Owner().name, allItemsContent.Get());
        row.FindInChildren<Button>(Object::Look::All)->onClick.Subscribe([this, section] { SelectSection(*section); });
    }
}

MapItemSection* ManualSectionSelector::GetRecomendation() const {
    if (Sections.empty()) return nullptr;
    auto& first = *Sections.front();
    // On a first play, a slot with a pool gives way to its `firstSection`, provided that one can
    // still be chosen.
    if (first.pool && first.firstSection && IsFirstPlay)
        if (auto* forBeginners = first.firstSection->Find<MapItemSection>(); SectionExistsInPools(forBeginners))
            return forBeginners;
    // A slot without a pool, or any slot on a first play, stands for itself unless it is only a
    // link.
    if ((!first.pool || IsFirstPlay) && !first.onlyLink) return &first;
    auto pool = std::ranges::find_if(Pools, [&](auto& known) { return known.first == first.pool.Get(); });
    if (pool == Pools.end()) return &first;
    return AnyOf(pool->second).Get();
}

ManualSectionSelector::Slots ManualSectionSelector::GetAllAvailable() const {
    Slots all = Sections;
    LeaveOutLinks(all);
    for (auto& [holder, pool] : Pools) all.insert(all.end(), pool.begin(), pool.end());
    return all;
}

// Also true for sections outside the pools that aren't mere links, since it searches everything
// still available.
bool ManualSectionSelector::SectionExistsInPools(const MapItemSection* section) const {
    return std::ranges::any_of(GetAllAvailable(), [&](auto& slot) { return slot.Get() == section; });
}

// Relies on `Destroy` taking the child out of `Children()` at once; otherwise the loop wouldn't
// end.
void ManualSectionSelector::ClearContainer(Object& container) {
    while (container.Children().size() > 1) container.Children().back()->Destroy();
}
