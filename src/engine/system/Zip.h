#pragma once

#include <cstdint>
#include <string_view>

class Files;

/// Unpacks an archive in the place of one of the player's folders, whole or not at all. It may come from anywhere: a
/// name that would leave the folder and more than `most` bytes are refused with an Error, links are left out.
void Unzip(std::string_view archive, Files& files, std::string_view folder, std::uint64_t most = 512 << 20);
