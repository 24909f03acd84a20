#pragma once

#include <optional>
#include <vector>

#include "battle/level/map/MapItems.h"
#include "engine/flow/Routine.h"
#include "engine/world/Object.h"

/// A screen that holds a tester's battle back until he has chosen what its map is made of.
class ManualSelector : public Component {
public:
    Routine Execute();
    void Complete() { completed = true; }

    bool completed = false;
};

/// For a map whose sections stand in the scene: which variant of each is played.
class ManualSceneVariantSelector : public ManualSelector {
public:
    std::optional<int> Selected;  ///< none: as in any battle

    void SelectIndex(int idx);
    void SelectRandom() { Complete(); }

    FIELDS(ManualSceneVariantSelector)
    CALLS(SelectIndex, SelectRandom)
};

/// For a map of slots: which sections are played, and in which order.
class ManualSectionSelector : public ManualSelector {
public:
    using Slots = std::vector<Ref<MapItemSection>>;

    Slots Sections;                                    ///< the fixed ones that are left, in their order
    std::vector<std::pair<Ref<Object>, Slots>> Pools;  ///< and what is left of each pool
    std::optional<Slots> ResultSequence = Slots();     ///< none: as in any battle
    bool ForceFirstRun = false, IsFirstPlay = false;

    /// All that lies below the root of a map. A slot that is only a link plays something of its pool.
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
    /// What the map would play next; nullptr when no fixed section is left.
    MapItemSection* GetRecomendation() const;
    Slots GetAllAvailable() const;
    bool SectionExistsInPools(const MapItemSection*) const;
    /// All but its first child, the original of the rows.
    static void ClearContainer(Object& container);

    void OnStart() override;

private:
    void ForgetEmptyPools();  // and the links to them

    Ref<Object> w1, w2;  // the ways to choose, and the lists of the one by hand
    Ref<Object> allItemsContent, allItemsContentTemplate, selectedItemsContent, selectedItemsContentTemplate;
    Ref<Object> manualSelectDefaultButton;
    Ref<MapItemSection> currentRecomendation;

public:
    FIELDS(ManualSectionSelector, w1, w2, allItemsContent, allItemsContentTemplate, selectedItemsContent,
           selectedItemsContentTemplate, manualSelectDefaultButton)
    CALLS(ByDefault, ByDefaultFirstRun, All, Manual, AddRecomendation, AutoFill, Complete)
};
