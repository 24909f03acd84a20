#include "engine/behaviour/Shared.h"

void SharedParameter::BindTo(TreeVariables& ofTree, TreeVariables& ofAll) {
    constexpr std::string_view global = "global.";
    if (name.starts_with(global))
        Connect(ofAll, name.substr(global.size()));
    else if (!name.empty())
        Connect(ofTree, name);
}
