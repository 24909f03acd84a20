#pragma once

#include "engine/services/Services.h"

/// A hosted tree of JSON, over HTTP: GET reads what is at a path, PUT replaces it, DELETE removes it. Each
/// request bears the player's token.
class HttpDatabase : public IJsonDatabase {
public:
    explicit HttpDatabase(std::string address) : address(std::move(address)) {}

    Task<std::string> Read(std::string path) override;
    Task<> Write(std::string path, std::string json) override;
    Task<> Remove(std::string path) override;

private:
    std::string address;
};
