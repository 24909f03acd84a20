#pragma once

#include <string>

#include "settings/schema/MetaboostSettings.h"
#include "state/currencies/IRewardData.h"
#include "state/currencies/UnconventionalResourcesSettings.h"

class EquipAbility;
class EquipGear;
class PreviewAttributes;
class ShopItemModelBase;

template <class Self>
class RewardItem : public IRewardData {
public:
    std::shared_ptr<IRewardData> Copy() const override {
        return std::make_shared<Self>(static_cast<const Self&>(*this));
    }
};

/// An amount of coins, gems, energy or keys.
class SimpleResourceRewardData : public RewardItem<SimpleResourceRewardData> {
public:
    SimpleResourceRewardData(int value, RewardType type) : Value(value), type(type) {}
    int Value;

    RewardType Type() const override { return type; }
    RewardList& Merge(RewardList&) override;
    void Apply() override;

private:
    RewardType type;
};

class PartRewardData : public RewardItem<PartRewardData> {
public:
    PartRewardData(std::string heroName, int value, float from);
    /// Reads how many parts the player has now. Throws when the hero doesn't exist.
    PartRewardData(const std::string& heroName, int value);
    int Value;
    const float From;  ///< number of parts before the reward
    const std::string HeroName;
    const PreviewAttributes* attributes;  ///< from the template of the hero; may be nullptr

    RewardType Type() const override { return RewardType::Parts; }
    RewardList& Merge(RewardList&) override;
    void Apply() override;
};

class ReceiptRewardData : public RewardItem<ReceiptRewardData> {
public:
    ReceiptRewardData(GearType type, int count) : type(type), count(count) {}
    GearType type;
    int count;

    RewardType Type() const override { return RewardType::Receipts; }
    RewardList& Merge(RewardList&) override;
    void Apply() override;
};

class GearRewardData : public RewardItem<GearRewardData> {
public:
    explicit GearRewardData(std::shared_ptr<EquipGear> model) : model(std::move(model)) {}
    std::shared_ptr<EquipGear> model;

    RewardType Type() const override { return RewardType::Gears; }
    void Apply() override;
};

/// Chests with the same name are merged into one item. Apply() opens only one chest, whatever `count` is.
class ChestRewardData : public RewardItem<ChestRewardData> {
public:
    ChestRewardData(LootBox model, int count) : model(std::move(model)), count(count) {}
    LootBox model;
    int count;

    RewardType Type() const override { return RewardType::Chests; }
    RewardList& Merge(RewardList&) override;
    void Apply() override;
};

/// Only shows a boost. The shop grants it.
class MetaboostRewardData : public RewardItem<MetaboostRewardData> {
public:
    MetaboostRewardData(std::string metaboostId, int count);
    std::string metaboostId;
    int count;
    MetaboostType metaboostType;
    MetaboostSettings settings;                     ///< empty when the balance doesn't have the boost
    std::shared_ptr<ShopItemModelBase> shopConfig;  ///< the item that sells such a boost; may be nullptr

    RewardType Type() const override { return RewardType::Metaboosts; }
    void Apply() override;
};

/// Only shows pre-boosters. `GivePreboosterHelper` grants them.
class PreboosterRewardData : public RewardItem<PreboosterRewardData> {
public:
    explicit PreboosterRewardData(std::shared_ptr<EquipAbility> model) : model(std::move(model)) {}
    std::shared_ptr<EquipAbility> model;

    RewardType Type() const override { return RewardType::Preboosters; }
    void Apply() override;
};
