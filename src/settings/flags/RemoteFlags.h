#pragma once

#include "engine/data/OrderedMap.h"
#include "engine/services/Services.h"

/// Reads remote flags from a JSON file of keys and values, given by path or address. Without a file, no flag is set.
class RemoteFlags : public IRemoteFlags {
public:
    explicit RemoteFlags(std::string source) : source(std::move(source)) {}
    Task<> Fetch() override;
    std::optional<std::string> Find(const std::string& key) const override;

private:
    std::string source;
    OrderedMap<std::string, std::string> values;
};
