#pragma once

#include <string>

/// The texts of a shop item, found by its id.
struct ShopFormatter {
    static std::string GetTitle(const std::string& id);
    static std::string GetSubTitle(const std::string& id);
    static std::string GetDescription(const std::string& id);
    static std::string GetContent(const std::string& id);
};

/// The texts of a pre-booster. They are the same as those of its ability.
struct PreboosterLocalizeFormatter {
    static std::string GetTitle(const std::string& id);
    static std::string GetDescription(const std::string& id);
};
