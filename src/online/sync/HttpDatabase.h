#pragma once

#include "engine/services/Services.h"

/// A hosted tree of JSON, over HTTP: GET reads the value at a path, with its version in `ETag`; PATCH replaces children
/// of it in one step. With `If-Match` the server answers 412 when the version has changed. Each request has the
/// player's token.
class HttpDatabase : public IJsonDatabase {
public:
    explicit HttpDatabase(std::string address) : address(std::move(address)) {}

    Task<Node> Read(std::string path) override;
    Task<bool> Update(std::string path, Value::Map children, std::string version) override;

private:
    std::string address;
};
