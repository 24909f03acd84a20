#include "battle/level/modes/BattleStateDataCollector.h"

#include <fmt/format.h>

#include "battle/actors/drops/AbilityDrop.h"
#include "battle/actors/drops/DropController.h"
#include "battle/actors/drops/GearDrop.h"
#include "battle/actors/hero/Player.h"
#include "battle/actors/hero/SessionAbilityManager.h"
#include "battle/level/map/LevelController.h"
#include "battle/level/result/LevelLifecycle.h"
#include "core/GameServices.h"
#include "core/GrantStep.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "core/time/Scheduler.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/Number.h"
#include "settings/catalogue/Gear.h"
#include "settings/schema/GameSettings.h"
#include "state/gear/EquipGear.h"

static LevelLifecycle& Lifecycle() {
    return *GameServices::Instance().levelLifecycle;
}

static LevelController& Map() {
    return *Runtime::OnBattle().LevelController;
}

BattleStateDataCollector::BattleStateDataCollector() {
    auto& battle = Runtime::EventService().Battle;
    // The death of the hero doesn't delete the save. The player would lose the battle if he closed the game before its
    // result is kept, or after a revive. If the game is closed in between, the next start pays the result instead.
    // The hero loses his enchantments now, and the scene stays for a moment. So changes must no longer save the battle.
    auto forget = [this](auto&) {
        model.ResetSave();
        disposables.Dispose();
    };
    disposables += battle.LevelSuccess.Subscribe(forget);
    disposables += battle.LevelFailed.Subscribe(forget);
    disposables +=
        battle.SectionChanged.Subscribe([this](const SectionData& section) { OnSectionChanged(section.idx); });
    disposables += battle.SectionClean.Subscribe([this](const SectionData& section) { OnSectionClean(section.idx); });
    disposables += battle.GearPickedUp.Subscribe([this](auto&) { OnFind(); });
    disposables += battle.ReceiptPickedUp.Subscribe([this](auto) { OnFind(); });
    disposables += battle.LuckySpin.Subscribe([this](auto&, bool) { OnWheelStopped(AbilityType::CustomCommand); });
    disposables += battle.ChoiceAbilitySelected.Subscribe([this](auto& choice) {
        OnWheelStopped(AbilityType::AbilityChoice);
        // Saved at once, since the hero gets the ability only a little later.
        if (choice.Selected) model.AddAbility(choice.Selected->id, Map().OnMapData);
    });
    disposables += Scheduler::OnEveryFrame([this] { FollowCleanSection(); });
    disposables += Lifecycle().RevivesLeft().OnRevive.Subscribe(
        [this] { model.UpdateRevivesLeftData(Lifecycle().RevivesLeft().Serialize()); });
}

// ---- Drops that the hero hasn't taken

static std::optional<DropLeftData> DataOfDrop(IAnyDrop* drop) {
    auto nameOf = [](auto value) { return std::string(NameOf(value)); };
    if (auto* ability = dynamic_cast<AbilityDrop*>(drop); ability && ability->nextGenAbility)
        return DropLeftData{LevelSectionDropType::Ability, ability->nextGenAbility->id};
    if (auto* gear = dynamic_cast<GearDrop*>(drop))
        return DropLeftData{LevelSectionDropType::Gear, nameOf(gear->quality) + nameOf(gear->gear->type), 1,
                            gear->gear->Name()};
    if (auto* receipt = dynamic_cast<GearReceiptDrop*>(drop))
        return DropLeftData{LevelSectionDropType::Receipt, nameOf(receipt->gearType), receipt->count};
    return {};
}

static bool OpensWheel(AbilityType type) {
    return type == AbilityType::AbilityChoice || type == AbilityType::CustomCommand;
}

/// The type of wheel that a drop opens, or nothing for a drop that the hero gets as soon as he touches it.
static std::optional<AbilityType> WheelOf(IAnyDrop* drop) {
    auto* ability = dynamic_cast<AbilityDrop*>(drop);
    auto type = ability && ability->nextGenAbility ? ability->nextGenAbility->type : AbilityType::Bullet;
    if (!OpensWheel(type)) return {};
    return type;
}

void BattleStateDataCollector::OnSectionClean(int index) {
    if (index == Map().LastSectionIndex()) return;  // after the last section the battle is won, and its save is deleted
    cleanSection = index;
    isListed = false;
}

/// Lists the drops of a section whose enemies are dead, one frame later: only then are the drops of the last enemy
/// there. Saves the battle whenever the hero has taken one of them or got an ability.
void BattleStateDataCollector::FollowCleanSection() {
    if (cleanSection < 0 || !Runtime::OnBattle().LevelController || Map().Player()->isDie) return;
    bool isChanged = !std::exchange(isListed, true);
    if (isChanged) {
        pendingDrops.clear();
        for (auto& drop : Map().GetDrop())
            if (auto left = DataOfDrop(drop.Get())) pendingDrops.push_back({*left, drop, WheelOf(drop.Get())});
    }
    auto held = GameServices::Instance().sessionAbilityManager->Abilities().size();
    isChanged |= std::exchange(heldAbilities, held) != held;
    isChanged |=
        std::erase_if(pendingDrops, [](auto& one) { return !one.wheel && (!one.drop || one.drop->IsExecuted()); }) > 0;
    if (isChanged) Save(cleanSection);
}

void BattleStateDataCollector::OnWheelStopped(AbilityType wheel) {
    auto stopped = std::ranges::find(pendingDrops, std::optional(wheel), &PendingDrop::wheel);
    if (stopped != pendingDrops.end()) pendingDrops.erase(stopped);
    model.UpdateDropsLeft(DropsLeft());
}

std::vector<DropLeftData> BattleStateDataCollector::DropsLeft() const {
    std::vector<DropLeftData> left;
    for (auto& one : pendingDrops) left.push_back(one.left);
    return left;
}

static void DropAgain(const DropLeftData& left, glm::vec3 place) {
    auto& drops = *Runtime::OnBattle().DropController;
    Map().OnMapData.erase(DropController::DroppedKey(left.name));  // what he hasn't taken may drop a second time
    LevelSectionDrop drop{.type = left.type, .name = left.name, .count = {float(left.count), float(left.count)}};
    if (std::ranges::count(GameSettings::GearsBase(), left.gear, [](auto& kind) { return kind->Name(); }))
        drops.DropGear({Runtime::GameSettings().InstantiateGear(left.gear), drop.ParseGear().quality, 1}, place, false);
    else
        drops.Drop(drop, place);
}

/// Drops the things again that the hero hadn't taken when the battle was saved.
static void DropAllAgain(const std::vector<DropLeftData>& left) {
    const auto place = Flat(Map().Player()->Owner().Position());
    for (auto& one : left) {
        try {
            DropAgain(one, place);
        } catch (const Error& error) {  // happens when the ability was removed from the game
            Log::Warning(fmt::format("PlayerState: battleStateData.dropsLeft: {}", error.what()));
        }
    }
}

// ---- Saving the battle

void BattleStateDataCollector::OnFind() {
    if (cleanSection < 0) model.NoteSearched(Map().CurrentSectionIndex());
}

void BattleStateDataCollector::OnSectionChanged(int index) {
    cleanSection = -1;
    if (auto left = model.DropsLeftIn(index); !left.empty()) {
        DropAllAgain(left);
        return OnSectionClean(index);  // the enemies were dead when the battle was saved
    }
    // Drops that the hero left behind in the previous section are lost, except for wheels: these still open for him.
    std::erase_if(pendingDrops, [](auto& one) { return !one.wheel; });
    Save(index - 1);
}

void BattleStateDataCollector::Save(int clearedSection) {
    if (!model.CanSaveAtTheSection(clearedSection + 1)) return;
    BattleStateData battle;
    battle.levelIndex = Lifecycle().CurrentStatLevelIndex();
    battle.hardMode = Lifecycle().IsHardMode();
    battle.sectionIndex = clearedSection;
    for (auto& ability : GameServices::Instance().sessionAbilityManager->Abilities())
        if (!OpensWheel(ability->type)) battle.abilities.push_back(ability->id);
    battle.hpCount = std::max(ToInt(Map().Player()->hp.Value()), 1);  // a hero must be alive when his battle is resumed
    battle.revivesLeftData = Lifecycle().RevivesLeft().Serialize();
    battle.battleStatisticData.attemptKey = Lifecycle().AttemptKey;
    battle.dropsLeft = DropsLeft();
    battle.onMapData.assign(Map().OnMapData.begin(), Map().OnMapData.end());
    // Writes the battle to the disk at once, because gear that the hero has taken is already written there: after a
    // crash, an older battle would let him find it again.
    GrantStep step;
    model.Save(battle);
}
