/*
 * Converts an ExportedMap to XML and back. The Attributes overloads pair each attribute name with
 * a field, and both directions run through them: WithAttributes reads into the fields, Begin
 * writes them out. Nested elements are handled by hand, so a new child element needs a change in a
 * reading and in a writing function. FromXML walks down from the root through the Read functions,
 * and ToXML opens and closes elements in the same nesting.
 */
#include "engine/data/Xml.h"
#include "settings/maps/ExportedMap.h"

namespace {

// Ignores const, so that one overload takes both the mutable object being read and the const one
// being written. Otherwise the match is exact: a layer doesn't pass as its base
// ExportedInnerElement.
template <class T, class Kind>
concept Is = std::is_same_v<std::remove_const_t<T>, Kind>;

// The XML attributes of each type, used for both reading and writing.

void Attributes(Is<PointInt> auto& point, auto&& each) {
    each("x", point.X);
    each("y", point.Y);
}

void Attributes(Is<ExportedMapObject> auto& object, auto&& each) {
    each("id", object.Id);
    each("mapItemId", object.MapItemId);
    each("mapItemCategory", object.MapItemCategory);
    each("angle", object.Angle);
    each("wave", object.Wave);
    each("sawWidth", object.SawWidth);
    each("sawDirection", object.SawDirection);
    each("sawStartPoint", object.SawStartPoint);
    each("sawSpeedMul", object.SawSpeedMul);
    each("damage", object.Damage);
    each("lazerCount", object.LazerCount);
    each("level", object.Level);
}

// The inherited Name has to be listed here too, as the base type has no overload of its own.
void Attributes(Is<ExportedPoolLink> auto& link, auto&& each) {
    each("Name", link.Name);
    each("Count", link.Count);
    each("PoolName", link.PoolName);
    each("FirstSectionName", link.FirstSectionName);
}

void Attributes(Is<ExportedPrefab> auto& prefab, auto&& each) {
    each("Name", prefab.Name);
    each("PrefabName", prefab.PrefabName);
}

void Attributes(Is<ExportedLayer> auto& layer, auto&& each) {
    each("Name", layer.Name);
    each("WorldType", layer.WorldType);
}

void Attributes(Is<ExportedPool> auto& pool, auto&& each) {
    each("Name", pool.Name);
}

// ---- reading

template <class T>
T WithAttributes(const XmlElement& from) {
    // Begins with the defaults of the type, such as 1 for LazerCount and -1 for Level, before the
    // attributes are read.
    T made;
    Attributes(made, [&](const char* name, auto& field) { from.Read(name, field); });
    return made;
}

// Collects the children named `entry` in document order and skips the others. The result of `read`
// decides the element type of the list.
template <class Read>
auto ReadList(const XmlElement& list, std::string_view entry, Read read) {
    std::vector<std::invoke_result_t<Read, XmlElement>> entries;
    list.EachChild([&](auto& child) {
        if (child.Name() == entry) entries.push_back(read(child));
    });
    return entries;
}

ExportedMapObject ReadMapObject(const XmlElement& from) {
    auto object = WithAttributes<ExportedMapObject>(from);
    from.EachChild([&](auto& child) {
        // Without this child, Position stays empty, which isn't the same as a position of 0, 0.
        if (child.Name() == "Position") object.Position = WithAttributes<PointInt>(child);
    });
    return object;
}

ExportedLayer ReadLayer(const XmlElement& from) {
    auto layer = WithAttributes<ExportedLayer>(from);
    from.EachChild([&](auto& child) {
        // Children may come in any order. If one of them is repeated, the last one wins, because
        // each assignment replaces the value before.
        if (child.Name() == "Size") layer.Size = WithAttributes<PointInt>(child);
        if (child.Name() == "OptionalVariants") layer.OptionalVariants = WithAttributes<ExportedPoolLink>(child);
        if (child.Name() == "Items") layer.Items = ReadList(child, "MapObject", ReadMapObject);
    });
    return layer;
}

ExportedPool ReadPool(const XmlElement& from) {
    auto pool = WithAttributes<ExportedPool>(from);
    from.EachChild([&](auto& child) {
        // A Layers element without entries gives an empty list, not a missing one. WritePool keeps
        // that difference.
        if (child.Name() == "Layers") pool.Layers = ReadList(child, "Layer", ReadLayer);
    });
    return pool;
}

ExportedMap::Item ReadProperty(const XmlElement& from) {
    // The value is the text inside the element, while the key is an attribute.
    ExportedMap::Item item{"", from.Text()};
    from.Read("key", item.Key);
    return item;
}

// Layers, pool links and prefabs share one list, so their order relative to each other survives
// reading and writing.
auto ReadItems(const XmlElement& from) {
    decltype(ExportedMap::Items) items;
    from.EachChild([&](auto& child) {
        if (child.Name() == "Layer") items.emplace_back(ReadLayer(child));
        if (child.Name() == "PoolLink") items.emplace_back(WithAttributes<ExportedPoolLink>(child));
        if (child.Name() == "Prefab") items.emplace_back(WithAttributes<ExportedPrefab>(child));
    });
    return items;
}

// ---- writing

/// Opens an element and writes its attributes. Empty texts are left out.
XmlWriter& Begin(XmlWriter& xml, const char* element, const auto& thing) {
    // The element stays open so that the caller can add children, and the caller must close it.
    // Returning the writer lets an element without children be closed in the same statement.
    xml.Open(element);
    Attributes(thing, [&](const char* name, auto& field) {
        // Only types with empty() are checked, so numbers are written even when they are 0.
        if constexpr (requires { field.empty(); })
            if (field.empty()) return;
        xml.Attribute(name, field);
    });
    return xml;
}

void WriteItem(XmlWriter& xml, const ExportedPoolLink& link) {
    Begin(xml, "PoolLink", link).Close();
}

void WriteItem(XmlWriter& xml, const ExportedPrefab& prefab) {
    Begin(xml, "Prefab", prefab).Close();
}

void WriteItem(XmlWriter& xml, const ExportedLayer& layer) {
    Begin(xml, "Layer", layer);
    if (layer.Size) Begin(xml, "Size", *layer.Size).Close();
    // Has the attributes of a pool link, but an element name of its own, by which ReadLayer finds
    // it.
    if (layer.OptionalVariants) Begin(xml, "OptionalVariants", *layer.OptionalVariants).Close();
    // Written even for a layer without objects.
    xml.Open("Items");
    for (auto& object : layer.Items) {
        Begin(xml, "MapObject", object);
        if (object.Position) Begin(xml, "Position", *object.Position).Close();
        // Closes the MapObject; a Position inside it has already been closed.
        xml.Close();
    }
    // Closes Items, then the Layer itself.
    xml.Close().Close();
}

void WritePool(XmlWriter& xml, const ExportedPool& pool) {
    Begin(xml, "Pool", pool);
    if (pool.Layers) {
        xml.Open("Layers");
        for (auto& layer : *pool.Layers) WriteItem(xml, layer);
        xml.Close();
    }
    xml.Close();
}

}  // namespace

ExportedMap ExportedMap::FromXML(std::string_view source, std::string_view document) {
    XmlDocument xml(source, document);
    auto root = xml.Root();
    // The root is checked before anything is read from it.
    if (root.Name() != "Map") root.Fail("a map begins with <Map>");
    ExportedMap map;
    root.Read("DefaultWorldType", map.DefaultWorldType);
    root.Read("Version", map.Version);
    root.EachChild([&](auto& child) {
        if (child.Name() == "DefaultSize") map.DefaultSize = WithAttributes<PointInt>(child);
        if (child.Name() == "Properties") map.Properties = ReadList(child, "Item", ReadProperty);
        if (child.Name() == "Items") map.Items = ReadItems(child);
        if (child.Name() == "Pools") map.Pools = ReadList(child, "Pool", ReadPool);
    });
    return map;
}

std::string ExportedMap::ToXML() const {
    XmlWriter xml("utf-16");
    // These attributes bypass Begin, so an empty DefaultWorldType is written too.
    xml.Open("Map").Attribute("DefaultWorldType", DefaultWorldType).Attribute("Version", Version);
    Begin(xml, "DefaultSize", DefaultSize).Close();
    xml.Open("Properties");
    for (auto& item : Properties) xml.Open("Item").Attribute("key", item.Key).Text(item.Value).Close();
    xml.Close().Open("Items");
    // The type held by the variant selects the WriteItem overload and with it the element name
    // that ReadItems looks for.
    for (auto& item : Items) std::visit([&](auto& one) { WriteItem(xml, one); }, item);
    xml.Close().Open("Pools");
    for (auto& pool : Pools) WritePool(xml, pool);
    // Closes Pools and then Map, so the text is complete before it is taken from the writer.
    return xml.Close().Close().Written();
}
