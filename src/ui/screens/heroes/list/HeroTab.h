#pragma once

#include "engine/ui/controls/ScrollView.h"
#include "ui/screens/heroes/NewFriend.h"
#include "ui/screens/heroes/abilities/HeroAbilityInfo.h"
#include "ui/screens/heroes/list/HeroInfo.h"
#include "ui/screens/heroes/list/HeroList.h"

/// The heroes' tab as a list, where heroes are unlocked, upgraded, ranked up and selected.
class HeroTab : public Component {
public:
    void Build();
    /// When the page is shown next, it opens this hero's row.
    void OpenNextAt(const std::string& hero) { nextHero = hero; }
    /// If a hero can join the player, opens that hero's row.
    void ShowNewFriend() { Run(OpenRow(NewFriend::Next())); }
    /// Called when the page is shown. Shows the selected hero, not the one whom the player looked at last. Then opens
    /// the row of the hero for whom the player was sent here. If there is none, opens the row of one who can join, or
    /// of the selected hero if he can rank up. It doesn't while a tutorial runs or all are paused.
    void OpenFirstRow();

    /// Called by a tap on the reason why the shown hero can't get another level. Opens the shop if it has the tokens
    /// that he lacks. Otherwise does the same as the button of his row: ranks him up, or tells what is missing.
    void RankUpShown();

    void OnCreate() override;
    void OnStart() override { Build(); }

private:
    void ScrollUpTo(float end);  ///< 1 is the top of the page, 0 its end
    void MakeRoomFor(const std::string& hero);
    Routine OpenRow(std::string hero);

    Ref<HeroInfo> heroInfo;
    Ref<HeroAbilityInfo> heroAbilityInfo;
    Ref<HeroList> heroList;
    Ref<ScrollView> scroll;
    Ref<Rectangle> tabs;  // the menu's, which cover the foot of the page
    std::string nextHero;

public:
    FIELDS(HeroTab, heroInfo, heroAbilityInfo, heroList, scroll, tabs)
    CALLS(ShowNewFriend, OpenFirstRow, RankUpShown)
};
