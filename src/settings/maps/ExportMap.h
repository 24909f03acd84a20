#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/data/Type.h"

// The older file format of levels: JSON, with objects in layers.

struct ExportVector2 {
    int x = 0, y = 0;
    FIELDS(ExportVector2, x, y)
};

struct ExportProperty {
    std::string key, value;
    FIELDS(ExportProperty, key, value)
};

struct ExportObject {
    std::string id, category;
    std::optional<ExportVector2> position;
    float angle = 0;
    std::vector<ExportProperty> properties;
    FIELDS(ExportObject, id, category, position, angle, properties)
};

struct ExportLayer {
    std::string name;
    std::optional<ExportVector2> size;
    bool visible = false;
    std::vector<ExportObject> objects;
    std::vector<ExportProperty> properties;
    FIELDS(ExportLayer, name, size, visible, objects, properties)
};

struct ExportMap {
    std::string name;
    std::optional<ExportVector2> defaultSize;
    std::vector<ExportProperty> properties;
    std::vector<ExportLayer> layers;
    FIELDS(ExportMap, name, defaultSize, properties, layers)
};
