#include "engine/behaviour/Behaviour.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>

#include "engine/world/Types.h"

namespace {

class BehaviourReader {
public:
    BehaviourReader(Behaviour& behaviour, Reading& how) : behaviour(behaviour), how(how) {}

    /// Returns nothing if the node is invalid. The tree then works without this node.
    std::optional<TreeNode> ReadNode(const Value& from) {
        if (from.IsText()) return ReadTask(from.AsText(), Value(), from);
        std::optional<TreeNode> node;
        for (auto& member : from.AsMap()) {
            if (IsOption(member.name)) continue;
            if (node) {
                how.Problem(member.value, fmt::format("\"{}\" needs a node of its own", member.name));
                continue;
            }
            auto* rule = TreeNode::FindRule(member.name);
            node = rule ? ReadRule(*rule, member.value) : ReadTask(member.name, member.value, member.value);
            if (!node) return node;
        }
        if (node)
            ReadOptions(from, *node);
        else
            how.Problem(from, "a node names a rule or a task");
        return node;
    }

private:
    static bool IsOption(std::string_view key) {
        static constexpr std::array options{"while", "until", "times"};
        return std::find(options.begin(), options.end(), key) != options.end();
    }

    void ReadOptions(const Value& from, TreeNode& node) {
        std::string_view rule = node.rule ? node.rule->name : "";
        if (auto* condition = from.Find("while"))
            if (auto read = ReadNode(*condition)) node.condition = std::make_unique<TreeNode>(std::move(*read));
        if (auto* times = from.Find("times")) {
            if (rule != "repeat") how.Problem(*times, "only \"repeat\" has \"times\"");
            node.times = int(times->AsInteger());
        }
        if (auto* until = from.Find("until")) {
            node.until = until->AsText();
            bool fits = rule == "parallel" ? node.until == "any" || node.until == "first"
                                           : rule == "repeat" && (node.until == "success" || node.until == "failure");
            if (!fits) how.Problem(*until, fmt::format("\"until: {}\" has no meaning here", node.until));
        }
    }

    std::optional<TreeNode> ReadRule(const TreeNode::Rule& rule, const Value& from) {
        TreeNode node;
        node.rule = &rule;
        if (rule.oneChild) {
            auto child = ReadNode(from);
            if (!child) return {};
            node.children.push_back(std::move(*child));
            return node;
        }
        for (auto& item : from.AsList())
            if (auto child = ReadNode(item)) node.children.push_back(std::move(*child));
        return node;
    }

    std::optional<TreeNode> ReadTask(const std::string& name, const Value& fields, const Value& where) {
        auto made = Engine::Types().Make<TreeTask>(name);
        if (!made.thing) {
            how.Problem(where, fmt::format("there is no rule or task \"{}\"", name));
            return {};
        }
        TreeNode node;
        node.taskName = name;
        node.task = std::move(made.thing);
        node.self = made.self;
        node.type = made.type;
        if (!fields.IsNull()) ReadInto(fields, node.self, *node.type, how);
        try {
            node.task->Check();
        } catch (const Error& error) {
            how.Problem(where, fmt::format("{}: {}", name, error.what()));
            return {};
        }
        node.EachShared([&](SharedParameter& parameter) { Declare(parameter, name, where); });
        return node;
    }

    /// Declares the variable that a parameter refers to. Its type is that of the first parameter which refers to it.
    void Declare(SharedParameter& parameter, const std::string& task, const Value& where) {
        TreeVariables ofAll;
        try {
            parameter.BindTo(behaviour.variables, ofAll);
        } catch (const std::exception& error) {
            how.Problem(where, fmt::format("{}: {}", task, error.what()));
            parameter.name.clear();
        }
    }

    Behaviour& behaviour;
    Reading& how;
};

}  // namespace

void Behaviour::ReadFile(const Value& content, void* self, const Type& type, Reading& how) {
    if (auto* other = content.Find("like")) {
        ReadFile(LoadAsset<Behaviour>(other->AsText())->written, self, type, how);
    } else {
        written = content;
        Value first = content;
        std::erase_if(first.AsMap(), [](auto& member) { return member.name == "variables"; });
        if (auto read = BehaviourReader(*this, how).ReadNode(first)) root = std::move(*read);
    }
    auto* firstValues = content.Find("variables");
    if (!firstValues) return;
    for (auto& [name, value] : firstValues->AsMap()) {
        auto found = variables.values.find(name);
        if (found == variables.values.end()) {
            how.Problem(value, fmt::format("no task uses ${}", name));
            continue;
        }
        std::visit([&](auto& place) { ReadInto(value, &place, TypeOf<std::remove_cvref_t<decltype(place)>>(), how); },
                   found->second);
        if (!std::exchange(how.bindings, {}).empty()) how.Problem(value, "an object can't be named here");
    }
}
