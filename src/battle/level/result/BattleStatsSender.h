/*
 * Declares a listener that works through its constructor alone: creating the object starts the
 * reports, and the private methods run as event callbacks.
 */
#pragma once

#include <memory>

#include "engine/base/Disposable.h"
#include "engine/world/Ref.h"

struct ChoiceAbilitySelectedData;
class CommonRewardModel;
struct LevelCompleteData;
class LevelLifecycle;
struct SectionData;
class StatModule;
enum class SectionResult;

/// Reports the events of one battle to analytics, and counts the attempts at each level.
class BattleStatsSender {
public:
    BattleStatsSender(LevelLifecycle&, std::shared_ptr<StatModule>);

private:
    void OnLevelStart();
    void SendSectionStarted(const SectionData&);
    void SendSectionEnded(SectionResult, const SectionData&);
    void OnPlayerDie();
    void SendLevelEnd(const LevelCompleteData&);
    void SendChoiceAbilitySelected(const ChoiceAbilitySelectedData&);
    void SendLuckySpin(const CommonRewardModel&, bool isAdvTry);

    Ref<LevelLifecycle> lifecycle;
    std::shared_ptr<StatModule> statModule;
    // Declared last and so destroyed first, before lifecycle and statModule, which the subscribed
    // handlers use.
    Disposables subscriptions;
};
