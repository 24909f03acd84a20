#pragma once

#include <optional>
#include <vector>

#include "battle/level/map/MapItems.h"
#include "engine/flow/Routine.h"
#include "engine/world/Object.h"

/// A screen for testers: the battle waits until they have chosen the parts of its map.
class ManualSelector : public Component {
public:
    Routine Execute();
    void Complete() { completed = true; }

    bool completed = false;
};

/// For maps whose sections are all objects of the scene, in several variants. The tester chooses one number, which
/// holds for all sections.
class ManualSceneVariantSelector : public ManualSelector {
public:
    std::optional<int> Selected;  ///< the chosen variant; if empty, the game chooses

    void SelectIndex(int idx);
    void SelectRandom() { Complete(); }

    FIELDS(ManualSceneVariantSelector)
    CALLS(SelectIndex, SelectRandom)
};

/// For maps whose sections are made from slots, see MapItemSection: the tester chooses which slots are played, and in
/// which order.
class ManualSectionSelector : public ManualSelector {
public:
    using Slots = std::vector<Ref<MapItemSection>>;

    /// The map's slots that the tester hasn't chosen yet, in order, without those that lie in a pool. A slot that is
    /// `onlyLink` stands for any slot of its pool.
    Slots Sections;
    /// Each pool with those of its slots that the tester hasn't chosen yet.
    std::vector<std::pair<Ref<Object>, Slots>> Pools;
    std::optional<Slots> ResultSequence = Slots();  ///< the chosen sections; if empty, the game chooses
    bool ForceFirstRun = false, IsFirstPlay = false;

    /// Fills `Sections` and `Pools` with the slots of a map.
    void Offer(const Object& root);

    void ByDefault();
    void ByDefaultFirstRun();
    void All();
    void Manual();
    void AddRecomendation();
    void AutoFill();
    void Complete();

    void SelectSection(MapItemSection&);
    void BuildList();
    /// The section that the game would play next; nullptr when `Sections` is empty.
    MapItemSection* GetRecomendation() const;
    Slots GetAllAvailable() const;
    bool SectionExistsInPools(const MapItemSection*) const;
    /// Removes all rows except for the first one, which is the hidden original.
    static void ClearContainer(Object& container);

    void OnStart() override;

private:
    void ForgetEmptyPools();  // also removes the sections that only link to an empty pool

    Ref<Object> w1, w2;  // the page that asks how to choose, and the page for choosing each section by hand
    Ref<Object> allItemsContent, allItemsContentTemplate, selectedItemsContent, selectedItemsContentTemplate;
    Ref<Object> manualSelectDefaultButton;
    Ref<MapItemSection> currentRecomendation;

public:
    FIELDS(ManualSectionSelector, w1, w2, allItemsContent, allItemsContentTemplate, selectedItemsContent,
           selectedItemsContentTemplate, manualSelectDefaultButton)
    CALLS(ByDefault, ByDefaultFirstRun, All, Manual, AddRecomendation, AutoFill, Complete)
};
