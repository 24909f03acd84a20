#pragma once

#include "engine/services/Services.h"

/// A hosted database that contains a JSON tree. GET reads the value at a path, and its version in `ETag`. PATCH
/// replaces some of its children in one step. With `If-Match`, the server answers 412 if the version has changed. Each
/// request contains the player's token.
class HttpDatabase : public IJsonDatabase {
public:
    explicit HttpDatabase(std::string address) : address(std::move(address)) {}

    Task<Node> Read(std::string path) override;
    Task<bool> Update(std::string path, Value::Map children, std::string version) override;

private:
    std::string address;
};
