#pragma once

#include "battle/level/layout/MapItem.h"
#include "battle/level/modes/LevelInfo.h"
#include "engine/draw/Colour.h"
#include "engine/world/Template.h"

class ConstantGameSettings;
class EnemyDesignerData;
class GameObjects;
class GroundView;
class LevelObjectsSettings;
class Thicket;
class WorldObjects;

/// Types and constants for placing the cells of a map in the world.
class MapBuilder {
public:
    /// Width and length of a cell, in units. The camera looks down at an angle, which
    /// makes the cell appear as a square.
    static constexpr float xSizeMultiplicator = 1, zSizeMultiplicator = 1.41f;

    struct BuildContext {
        bool allowStatic = true, isEditor = false;
        int MapVersion = 0;
        std::vector<std::shared_ptr<EnemyDesignerData>> BuildInEnemies;
        std::string RootFolder;
        std::shared_ptr<::ConstantGameSettings> ConstantGameSettings;
        std::shared_ptr<::GameObjects> GameObjects;
        std::shared_ptr<::WorldObjects> WorldObjects;
        std::shared_ptr<LevelObjectsSettings> ObjectsSettings;
        Ref<Object> Root;
        std::vector<Colour> BoxMaterials;
        std::shared_ptr<Thicket> SideStartMaterial, SideEndMaterial, SideMiddleMaterial;
        std::map<std::string, Colour> FloorMaterials;

        bool RenderWaterByShader() const;
        /// Copies a template into the map. In an editor it does nothing and returns nullptr.
        Object* Create(const Template& prefab, Object& parent) const {
            return isEditor ? nullptr : &prefab.Copy(&parent);
        }
        void Destroy(Object& go) const { go.Destroy(); }
    };

    struct Section {
        Ref<Object> Root;
        std::vector<Ref<Object>> AllSpawnedObjects;
        glm::ivec2 Size{0}, OutsideSize{0};  ///< in cells: width, and length in the direction in which the hero walks
        Ref<GroundView> Floor;
        MapGrid Items;

        /// The centre of a cell, relative to the centre of the section.
        glm::vec3 CalculatePosition(int x, int y) const;
        glm::vec3 CalculatePosition(glm::ivec2 cell) const { return CalculatePosition(cell.x, cell.y); }
    };
    struct SectionRaw {
        std::string Name;
        MapGrid Items;
    };
    struct SectionInput {
        std::vector<SectionRaw> Variants;
    };
    struct MapDesignInfo {
        int Version = 0;
    };

    std::shared_ptr<IMapSource> mapSource;
};

/// Like MapBuilder, for maps whose sections are MapItemSection slots.
struct MapBuilder2 {
    static constexpr float zSizeMultiplicator = MapBuilder::zSizeMultiplicator;
    std::shared_ptr<IMapSource> mapSource;
};
