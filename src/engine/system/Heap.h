#pragma once

/// How the program keeps its memory. The system is slow to hand out more: for the pictures of a popup, that takes
/// longer than painting them.
namespace Heap {

/// From now on the program keeps the memory that it frees, until GiveBack returns it to the system.
void KeepWhatIsFreed();
void GiveBack();
/// To be called once a frame: touches a little of the free memory that the next large pictures will get, so that the
/// system has provided it by then.
void WarmUp();

}  // namespace Heap
