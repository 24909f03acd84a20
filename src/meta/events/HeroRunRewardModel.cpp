#include "meta/events/HeroRunRewardModel.h"

#include <cmath>

#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/base/Number.h"
#include "meta/rewards/GearHelper.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/Gear.h"
#include "settings/catalogue/ResourcesProvider.h"

HeroRunRewardModel::HeroRunRewardModel(std::function<bool()> getIsClaimed, std::function<bool()> getClaimAllowed,
                                       std::function<ClaimRewardResult()> claim, ::CommonRewardModel bundle,
                                       Picture icon, int maxSection, int sectionsPerWorld)
    : GetIsClaimed(std::move(getIsClaimed)),
      GetClaimAllowed(std::move(getClaimAllowed)),
      Claim(std::move(claim)),
      Icon(std::move(icon)),
      CommonRewardModel(std::move(bundle)),
      MaxSection(maxSection),
      World(ToInt(std::floor((float(maxSection) - 1) / float(sectionsPerWorld == 0 ? 100 : sectionsPerWorld)))) {}

std::shared_ptr<Icon> HeroRunGetIconHelper::Get(const CommonRewardModel& bundle) {
    if (bundle.hasChest()) return bundle.LootboxModel.view ? bundle.LootboxModel.view->iconShop128 : nullptr;
    auto& listed = *Runtime::ConstantGameSettings().resourcesProvider;
    if (bundle.SoftAmount >= 1) return listed.GetSprite("coins");
    if (bundle.HardAmount >= 1) return listed.GetSprite("gems");
    if (bundle.KeysAmount >= 1) return listed.GetSprite("key");
    if (auto receipts = bundle.Receipts(); !receipts.empty())
        return Runtime::ConstantGameSettings().palette.GetIconByGearType(receipts[0].scrollsType);
    auto gears = bundle.Gears();
    auto gear = gears.empty() ? nullptr : GearHelper::FindGear(gears[0].id);
    return gear ? Engine::Assets().Find<Icon>(gear->icon) : nullptr;
}
