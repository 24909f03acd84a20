#pragma once

#include <memory>
#include <vector>

#include "engine/flow/Routine.h"
#include "engine/physics/Shape.h"

/// A shape that the ground is baked from.
struct NavSource {
    enum class Kind { Floor, Obstacle, Volume };  ///< a volume gives its area to the floor inside it
    Kind kind;
    Shape shape;
    int area = 0;
};

/// As long as one is kept, agents walk on the NavMeshData that gave it.
using NavMeshDataInstance = std::shared_ptr<void>;

/// A baked piece of ground. When it is baked again, agents on it walk on the new ground at once.
class NavMeshData : public std::enable_shared_from_this<NavMeshData> {
public:
    struct Recipe {
        std::vector<NavSource> sources;
        Bounds within;  ///< only its sides count; nothing is baked outside
        float agentRadius;
    };
    void Bake(const Recipe&);
    /// Bakes on another thread. Until it is done, agents walk on the old ground.
    Routine BakeAsync(Recipe);
    bool IsEmpty() const { return !baked.bytes; }

    NavMeshDataInstance Register();

private:
    struct Baked {
        std::shared_ptr<unsigned char> bytes;
        int size = 0;
    };
    static Baked BakeData(const Recipe&);
    void Replace(Baked);
    void Join();
    void Leave();

    Baked baked;
    std::weak_ptr<void> instance;
    unsigned tile = 0;
};
