#pragma once

#include "engine/services/Services.h"

/// A hosted tree of JSON, over HTTP: GET reads what is at a path and names its version in `ETag`, PATCH replaces
/// children of it in one step. With `If-Match` the server answers 412 once the version is another one. Each request
/// bears the player's token.
class HttpDatabase : public IJsonDatabase {
public:
    explicit HttpDatabase(std::string address) : address(std::move(address)) {}

    Task<Node> Read(std::string path) override;
    Task<bool> Update(std::string path, Value::Map children, std::string version) override;

private:
    std::string address;
};
