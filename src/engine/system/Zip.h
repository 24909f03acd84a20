#pragma once

#include <cstdint>
#include <string_view>

class Files;

/// Unpacks an archive to one of the player's folders. The old folder is only replaced if everything succeeds. As the
/// archive may come from anywhere, an Error is thrown if a name leads out of the folder or there are more than `most`
/// bytes. Links are ignored.
void Unzip(std::string_view archive, Files& files, std::string_view folder, std::uint64_t most = 512 << 20);
