#pragma once

#include "engine/data/OrderedMap.h"
#include "engine/services/Services.h"

/// Remote flags from a JSON file of keys and values, by its path or its address. Without one, nothing is set.
class RemoteFlags : public IRemoteFlags {
public:
    explicit RemoteFlags(std::string source) : source(std::move(source)) {}
    Task<> Fetch() override;
    std::optional<std::string> Find(const std::string& key) const override;

private:
    std::string source;
    OrderedMap<std::string, std::string> values;
};
