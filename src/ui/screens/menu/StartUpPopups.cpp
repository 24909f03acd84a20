#include "ui/screens/menu/StartUpPopups.h"

#include "battle/level/modes/BattleStateSaveModule.h"
#include "core/GameSceneManager.h"
#include "core/GameServices.h"
#include "meta/rewards/timed/IdleRewardsModule.h"
#include "ui/screens/menu/PopupQueue.h"

constexpr float pauseBeforeOffers = 3000;

static void QueueIdleReward(PopupQueue& queue) {
    if (GameServices::Instance().idleRewardsModule->CanClaim.Value())
        queue.Add("Idle", GameSceneManager::OpenIdlePopup);
}

static void QueueSavedBattle(PopupQueue& queue) {
    if (!GameServices::Instance().battleStateSaveModule->HasSave()) return;
    queue.Add("ContinueGame", [] { GameServices::Instance().battleStateSaveModule->ShowPopup(); });
}

void QueueStartUpPopups() {
    auto& queue = PopupQueue::Instance();
    QueueIdleReward(queue);
    QueueSavedBattle(queue);
    queue.AddTask(PopupQueue::Action(), pauseBeforeOffers);
    PopupQueue::OnEnd.Raise();
}
