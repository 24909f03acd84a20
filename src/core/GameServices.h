#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/device/ApplicationLifecycle.h"
#include "engine/flow/Task.h"

class ConditionChecker;
class CurrencyModule;
class LevelLifecycle;
class TrustedTimeService;
struct BalanceData;

/// Builds the modules between the battles, once and in one order, and saves the player's state whenever something
/// happened that he would hate to lose.
class GameServices {
public:
    static GameServices& Instance();
    GameServices();
    ~GameServices();

    void Init();
    /// Throws away everything the player has, here and on the server, and starts the modules anew. For the debug panel.
    static Task<> Reset();
    static void Dispose();

    static void SaveState();
    static std::vector<std::string> GetBoughtHeroes();

    std::shared_ptr<BalanceData> balanceData;
    Ref<ApplicationLifecycle> applicationLifecycle;
    Ref<LevelLifecycle> levelLifecycle;
    std::unique_ptr<CurrencyModule> currencyModule;
    std::unique_ptr<ConditionChecker> conditionChecker;
    std::unique_ptr<TrustedTimeService> trustedTimeService;

private:
    void InitServices();

    static std::unique_ptr<GameServices> m_instance;
    Ref<Object> utilityGO;  // outlives the scenes
    bool initDone = false;
    Disposables disposables;
};
