/*
 * Turns the shop's items into plain text for debugging. The item list is copied and sorted, and
 * each item becomes one block with sections for availability, price, representation and reward.
 * The LogLine() overloads build the single lines of "label value" and handle values that may be
 * absent. No UpdateModel() is called on the way, so the text shows the models as their last update
 * left them.
 */
#include <fmt/chrono.h>
#include <fmt/format.h>

#include <algorithm>

#include "meta/shop/ShopModule.h"

static std::string LogLine(const char* label, const auto& value) {
    return fmt::format("{} {}\n", label, value);
}
// The stamp is in milliseconds, so it is divided by 1000 to get the seconds for std::time_t.
// fmt::gmtime() makes the printed time UTC, not the player's local time. An absent moment leaves
// the label with nothing after it.
static std::string LogLine(const char* label, const std::optional<DateTime>& moment) {
    if (!moment) return LogLine(label, "");
    return fmt::format("{} {:%F %T}\n", label, fmt::gmtime(std::time_t(TimeUtils::GetStampFromTime(*moment) / 1000)));
}
static std::string LogLine(const char* label, const std::shared_ptr<Icon>& picture) {
    return LogLine(label, picture ? picture->Name() : "");
}

static std::string DebugAvailable(const ShopItemModelBase& item) {
    auto& model = item.AvailableModel;
    auto text = LogLine("Type", NameOf(item.Type)) + LogLine("Category", NameOf(item.Category)) +
                LogLine("exist", model.exist.Value()) + LogLine("willExistSoon", model.willExistSoon) +
                LogLine("availableAt", model.availableAt) + LogLine("canBuy", model.canBuy.Value()) +
                LogLine("purchased", model.purchased.Value()) + LogLine("expiresAt", model.expiresAt) +
                LogLine("GetCantBuyReason", NameOf(model.GetCantBuyReason())) +
                LogLine("limitedPurchaseCount", model.limitedPurchaseCount.Value());
    // Only items with a purchase limit get this line, for example "(1 / 3)" after one of three
    // purchases.
    if (model.limitedPurchaseCount.Value())
        text += fmt::format("({} / {})\n", model.purchasedCount.Value(), model.maxPurchaseCount.Value());
    // With availableAt 10:00, expiresAt 20:00 and the current time 17:00, this gives 3 h * 100 /
    // 10 h = 30. Equal times are left out because the divisor would be zero.
    if (model.expiresAt && model.availableAt && model.expiresAt != model.availableAt)
        text += fmt::format("time left percent {}%\n", (*model.expiresAt - TimeUtils::NowDateTime()) * 100 /
                                                           (*model.expiresAt - *model.availableAt));
    return text;
}

static std::string DebugRepresentation(const RepresentationModel& model) {
    return LogLine("description", model.description) + LogLine("gradient", model.gradient) +
           LogLine("icon", model.icon) + LogLine("subtitle", model.subtitle) + LogLine("title", model.title) +
           LogLine("iconSize", NameOf(model.iconSize));
}

static std::string DebugReward(const RewardModel& model) {
    std::vector<std::string> boxes;
    for (auto& box : model.lootboxesModel.lootboxes)
        boxes.push_back(fmt::format("({} {})", box.LootBox.name, box.DisplayedCount));
    return LogLine("energyAmount", model.energyAmount) + LogLine("hardAmount", model.hardAmount) +
           ShopModule::DebugPiecesModel(model.piecesModel) + LogLine("softAmount", model.softAmount) +
           fmt::format("lootboxesModel {}\n", fmt::join(boxes, "\n"));
}

std::string ShopModule::DebugPiecesModel(const PiecesModel& pieces) {
    if (pieces.piecesAmount == 0) return "_piecesModel\n";
    return fmt::format("_piecesModel piecesAmount piecesAmount:{} for: {}\n", pieces.piecesAmount,
                       pieces.targetHeroName);
}

std::string ShopModule::DebugModel(const ShopItemModelBase& item) {
    return "######### id: " + item.id + " \n****AvailableModel\n" + DebugAvailable(item) + "****PriceModel\n" +
           LogLine("currency", NameOf(item.PriceModel.currency.Value())) +
           LogLine("price", item.PriceModel.price.Value()) + "****RepresentationModel\n" +
           DebugRepresentation(item.RepresentationModel) + "****RewardModel\n" + DebugReward(item.RewardModel);
}

std::string ShopModule::GetAllModelsLog() const {
    auto items = m_allShopItems;
    // Lower ranks come first. Existing items get -15 for special offers, -11 for daily deals and
    // cinema, and -10 for the rest; items that don't exist follow with -5, -1 and 0. The sort is
    // stable, so items of equal rank keep their order from m_allShopItems.
    std::ranges::stable_sort(items, {}, [](auto& item) {
        bool isDaily = item->Category == ShopCategory::DailyDeals || item->Category == ShopCategory::Cinema;
        int rank = item->Category == ShopCategory::SpecialOffers ? -5 : isDaily ? -1 : 0;
        return item->AvailableModel.exist.Value() ? rank - 10 : rank;
    });
    std::vector<std::string> texts;
    for (auto& item : items) texts.push_back(DebugModel(*item));
    return fmt::format("All shopModels:\n{}", fmt::join(texts, "\n \n \n"));
}

void ShopModule::LogAllModels() const {
    Log::Info(GetAllModelsLog());
}
