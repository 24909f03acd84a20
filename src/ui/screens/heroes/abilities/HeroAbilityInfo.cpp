/*
 * Fills the row of a hero's ability icons and starts the effect that reveals a new one. The list
 * of abilities is looked up once per hero and cached, while Build() asks each time which of them
 * are active. A reveal takes two steps: abilityIndexToOpen is set, often from IndexOfRating(), and
 * RevealWaitingAbility() then uses it up. HeroAbilityInfo drives the same strip through events.
 */
#include "ui/screens/heroes/abilities/HeroAbilityInfo.h"

#include <algorithm>
#include <map>

#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/EngineLocal.h"
#include "engine/text/Terms.h"
#include "engine/ui/Canvas.h"
#include "settings/catalogue/Ability.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/GameObjects.h"
#include "state/heroes/PlayerSettingsSync.h"
#include "ui/screens/heroes/abilities/OpenAbilityEffectController.h"
#include "ui/widgets/layouts/PopulateItems.h"
#include "ui/widgets/popovers/PopoverController.h"

// Gives one item per listed id, by ascending rank. An id listed again keeps the rank where it was
// met first: 1: {a}, 3: {a, b} gives a with 1, a with 1 and b with 3. Empty and unknown ids are
// left out.
static std::vector<AbilityDataItem> FindAbilitiesByRank(const std::string& hero) {
    auto& known = Runtime::ConstantGameSettings().gameObjects->runtimeAbilities;
    std::map<int, std::vector<std::string>> byRank;
    std::map<std::string, int> firstRank;
    for (auto& [rank, ids] : PlayerSettingsSync(hero).AllAbilities()) {
        byRank[rank] = ids;
        for (auto& id : ids) firstRank.emplace(id, rank);
    }
    std::vector<AbilityDataItem> items;
    for (auto& ranked : byRank)
        for (auto& id : ranked.second) {
            auto found = std::ranges::find_if(known, [&](auto& one) { return one->Name() == id || one->id == id; });
            if (!id.empty() && found != known.end()) items.push_back({*found, firstRank[id], id});
        }
    return items;
}

// The returned reference stays valid when other heroes are added, since a std::map doesn't move
// its entries. An entry isn't computed again, so nothing that changes during play belongs in it.
const std::vector<AbilityDataItem>& AbilityStrip::SyncAbilityData(const std::string& hero) {
    auto& abilitiesCache = EngineLocal<std::map<std::string, std::vector<AbilityDataItem>>>();
    if (!abilitiesCache.contains(hero)) abilitiesCache[hero] = FindAbilitiesByRank(hero);
    return abilitiesCache[hero];
}

void AbilityStrip::OnCreate() {
    disposables += Engine::Terms().languageChanged.Subscribe([this] { Build(openedHero); });
}

/// The popovers of the first and the last ability open towards the middle.
static void PlacePopover(PopoverController* popover, bool isFirst, bool isLast) {
    if (!popover) return;
    // The last place is tested first, so a single ability, which is both first and last, opens
    // from the bottom right.
    popover->transformOrigin = isLast ? Origin::BottomRight : isFirst ? Origin::BottomLeft : Origin::BottomCenter;
    popover->UpdateOrigins();
}

void AbilityStrip::Build(const std::string& hero) {
    if (hero.empty()) return;
    openedHero = hero;
    auto& items = SyncAbilityData(hero);
    auto active = PlayerSettingsSync(hero).ActiveAbilities();
    // Never asks for fewer icons than there are. With 5 views and a hero of 3 abilities, the last
    // two are hidden below and can be used again for the next hero.
    PopulateItems(std::max(items.size(), views.size()), *fabAbilityIcon, views, *abilityContainer);
    for (std::size_t i = 0; i < views.size(); ++i) {
        auto& icon = views[i]->Owner();
        icon.SetActive(i < items.size());
        if (i >= items.size()) continue;
        views[i]->Build(items[i], std::ranges::count(active, items[i].abilityName) > 0);
        PlacePopover(icon.Find<PopoverController>(), i == 0, i + 1 == items.size());
    }
}

int AbilityStrip::IndexOfRating(int rating) const {
    if (openedHero.empty()) return -1;
    auto& items = SyncAbilityData(openedHero);
    auto found = std::ranges::find(items, rating, &AbilityDataItem::rating);
    return found == items.end() ? -1 : int(found - items.begin());
}

void AbilityStrip::RevealWaitingAbility() {
    // Taking the index resets it, so an ability is revealed once. As an unsigned number -1 becomes
    // the largest value, and the next line thus catches both "none" and an index past the end.
    auto index = std::size_t(std::exchange(abilityIndexToOpen, -1));
    if (index >= views.size()) return;
    // Copied under the canvas instead of the strip, so that the effect can cover the whole screen.
    // The strip must therefore be inside a canvas.
    auto& reveal = fabAbilityEffectController->Copy(&Owner().FindInParents<Canvas>()->Owner());
    reveal.Find<OpenAbilityEffectController>()->AnimateAbilityOpen(*views[index]);
}

void HeroAbilityInfo::OnCreate() {
    // The override would otherwise lose the base's redraw on a change of language.
    AbilityStrip::OnCreate();
    auto& meta = Runtime::EventService().Meta;
    disposables += meta.SetHeroPreview.Subscribe([this](auto& hero) { Build(hero); });
    disposables += meta.HeroRankedUp.Subscribe([this](auto& hero, int rank) {
        // Not while another tab is open, since a rank may also come from a sync.
        if (IsWorking()) AnimateAbilityOpen(hero, rank);
    });
}

void HeroAbilityInfo::AnimateAbilityOpen(const std::string&, int rank) {
    abilityIndexToOpen = IndexOfRating(rank);
    RevealWaitingAbility();
}
