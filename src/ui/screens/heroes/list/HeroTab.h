#pragma once

#include "engine/ui/controls/ScrollView.h"
#include "ui/screens/heroes/abilities/HeroAbilityInfo.h"
#include "ui/screens/heroes/list/HeroInfo.h"
#include "ui/screens/heroes/list/HeroList.h"

/// The heroes' tab as a list, where heroes are unlocked, upgraded, ranked up and selected.
class HeroTab : public Component {
public:
    void Build();

    void OnCreate() override;
    void OnStart() override { Build(); }

private:
    void ScrollToTop();

    Ref<HeroInfo> heroInfo;
    Ref<HeroAbilityInfo> heroAbilityInfo;
    Ref<HeroList> heroList;
    Ref<ScrollView> scroll;

public:
    FIELDS(HeroTab, heroInfo, heroAbilityInfo, heroList, scroll)
};
