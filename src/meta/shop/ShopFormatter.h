#pragma once

#include <string>

/// An item's words, by its id.
struct ShopFormatter {
    static std::string GetTitle(const std::string& id);
    static std::string GetSubTitle(const std::string& id);
    static std::string GetDescription(const std::string& id);
    static std::string GetContent(const std::string& id);
};

/// A pre-booster is called like its ability.
struct PreboosterLocalizeFormatter {
    static std::string GetTitle(const std::string& id);
    static std::string GetDescription(const std::string& id);
};
