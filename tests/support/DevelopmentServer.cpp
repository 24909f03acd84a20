#include "support/DevelopmentServer.h"

#include <fmt/format.h>

#include <fstream>
#include <set>

#include "engine/system/Files.h"
#include "engine/world/Assets.h"

namespace fs = std::filesystem;

DevelopmentServer::DevelopmentServer(fs::path folder)
    : server([this](auto& request) { return Answer(request); }), folder(std::move(folder)) {}

TestServer::Answer DevelopmentServer::Answer(const TestServer::Request& request) {
    switch (mood) {
        case Mood::Answers:
            break;
        case Mood::HangsUp:
            return {.body = "{\"miscData\":{\"stateTimeStamp\":9", .cutAfter = 20};
        case Mood::FallsSilent:
            return {.body = "{}", .holdAfter = 1};
        case Mood::Fails:
            return {.status = 500, .body = "something broke"};
        case Mood::TalksNonsense:
            return {.body = "<html>\xff{\"miscData\":"};
    }
    if (request.path.starts_with("/users/") || request.path.starts_with("/readonly-users/"))
        return AnswerDatabase(request);
    fs::path file = PathInside(folder, request.path.substr(1));
    if (request.method != "GET" || !fs::is_regular_file(file)) return {.status = 404, .body = "no such file"};
    return {.body = ReadTextFile(file)};
}

/// A folder reads as an object of what is in it.
static std::string ReadTree(const fs::path& path) {
    if (fs::is_regular_file(path)) return ReadTextFile(path);
    if (!fs::is_directory(path)) return "null";
    std::string text;
    for (auto& child : std::set<fs::path>(fs::directory_iterator(path), {}))
        text += fmt::format("{}\"{}\":{}", text.empty() ? "" : ",", child.filename().string(), ReadTree(child));
    return text.empty() ? "null" : "{" + text + "}";
}

TestServer::Answer DevelopmentServer::AnswerDatabase(const TestServer::Request& request) {
    fs::path path = PathInside(folder, request.path.substr(1));
    if (request.method == "PUT") {
        fs::create_directories(path.parent_path());
        std::ofstream(path, std::ios::binary) << request.body;
    } else if (request.method == "DELETE") {
        fs::remove_all(path);
    }
    return {.body = ReadTree(path)};
}
