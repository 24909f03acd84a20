#pragma once

#include <string>

/// A locked hero whose tokens the player has all: he can join for a few coins.
namespace NewFriend {
/// `tokensToCome` are those that a battle has brought and that haven't been granted yet.
bool CanJoin(const std::string& hero, int tokensToCome = 0);
/// The first one who can join. Those that the player has the coins for go first; empty if nobody can join.
std::string Next();
/// For example "Theo can join!"
std::string Announcement(const std::string& hero);
}  // namespace NewFriend
