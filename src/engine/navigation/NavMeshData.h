#pragma once

#include <memory>
#include <vector>

#include "engine/flow/Routine.h"
#include "engine/physics/Shape.h"

/// A shape from which the navigation mesh is baked.
struct NavSource {
    enum class Kind { Floor, Obstacle, Volume };  ///< `Volume` only changes the area of the floor inside it
    Kind kind;
    Shape shape;
    int area = 0;
};

/// Keep the result of NavMeshData::Register() as long as agents may walk on that mesh.
using NavMeshDataInstance = std::shared_ptr<void>;

/// The navigation mesh of one section. When it is baked again, agents on it use the new mesh at once.
class NavMeshData : public std::enable_shared_from_this<NavMeshData> {
public:
    struct Recipe {
        std::vector<NavSource> sources;
        Bounds within;  ///< the mesh is limited to this box; the height of the box is ignored
        float agentRadius;
    };
    void Bake(const Recipe&);
    /// Bakes on another thread. Until that has finished, agents walk on the old mesh.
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
