#pragma once

#include <optional>
#include <vector>

#include "battle/level/map/MapItems.h"
#include "engine/flow/Routine.h"
#include "engine/world/Object.h"

/// A screen that makes a tester's battle wait until the parts of its map are chosen.
class ManualSelector : public Component {
public:
    Routine Execute();
    void Complete() { completed = true; }

    bool completed = false;
};

/// For maps whose sections are all in the scene: chooses which variant of each is played.
class ManualSceneVariantSelector : public ManualSelector {
public:
    std::optional<int> Selected;  ///< none: chosen as usual

    void SelectIndex(int idx);
    void SelectRandom() { Complete(); }

    FIELDS(ManualSceneVariantSelector)
    CALLS(SelectIndex, SelectRandom)
};

/// For maps made of slots: chooses which sections are played, and in which order.
class ManualSectionSelector : public ManualSelector {
public:
    using Slots = std::vector<Ref<MapItemSection>>;

    Slots Sections;                                    ///< fixed sections that aren't chosen yet, in order
    std::vector<std::pair<Ref<Object>, Slots>> Pools;  ///< the same for each pool of sections
    std::optional<Slots> ResultSequence = Slots();     ///< none: chosen as usual
    bool ForceFirstRun = false, IsFirstPlay = false;

    /// Offers all sections below the root of a map. A slot that is only a link plays a section of its pool.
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
    /// The section that the map would play next; nullptr when no fixed section is left.
    MapItemSection* GetRecomendation() const;
    Slots GetAllAvailable() const;
    bool SectionExistsInPools(const MapItemSection*) const;
    /// Removes all children but the first, which is the original of the rows.
    static void ClearContainer(Object& container);

    void OnStart() override;

private:
    void ForgetEmptyPools();  // and the links to them

    Ref<Object> w1, w2;  // first page: how to choose; second page: lists for choosing by hand
    Ref<Object> allItemsContent, allItemsContentTemplate, selectedItemsContent, selectedItemsContentTemplate;
    Ref<Object> manualSelectDefaultButton;
    Ref<MapItemSection> currentRecomendation;

public:
    FIELDS(ManualSectionSelector, w1, w2, allItemsContent, allItemsContentTemplate, selectedItemsContent,
           selectedItemsContentTemplate, manualSelectDefaultButton)
    CALLS(ByDefault, ByDefaultFirstRun, All, Manual, AddRecomendation, AutoFill, Complete)
};
