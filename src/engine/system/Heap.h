#pragma once

/// The system is slow to hand out fresh pages: for the pictures of a popup that takes longer than painting them.
namespace Heap {

/// From now on what is freed stays with the program, until it is given back.
void KeepWhatIsFreed();
void GiveBack();
/// Once a frame: touches a little of the free memory that the next large pictures will get, so that it is there.
void WarmUp();

}  // namespace Heap
