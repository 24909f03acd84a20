/*
 * Builds the models of a shop item and refreshes them in the order of their dependencies.
 * Availability is updated in two steps, because the price model needs it first and its late step
 * needs the price model.
 */
#include "meta/shop/items/ShopItemModelBase.h"

#include "meta/shop/ShopContext.h"

ShopItemModelBase::ShopItemModelBase(const ShopContext& context, ::ShopItemBalanceData& record)
    : id(record.id),
      ShopItemBalanceData(record),
      AvailableModel(context, record),
      RepresentationModel(record, context.resourcesProvider),
      RewardModel(context, record, AvailableModel),
      PriceModel(context, record, RewardModel, AvailableModel) {
    SetElse(record);
    AvailableModel.UpdateLate(PriceModel);
}

void ShopItemModelBase::SetElse(const ::ShopItemBalanceData& record) {
    Type = record.type;
    Category = record.category;
}

void ShopItemModelBase::UpdateModelOnCurrentData() {
    AvailableModel.UpdateModel();
    RewardModel.UpdateModel();
    PriceModel.UpdateModel();
    AvailableModel.UpdateModelLate();
}
