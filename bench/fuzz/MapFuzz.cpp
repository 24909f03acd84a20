/*
 * Feeds arbitrary text and bytes to the readers of both map formats and to the unpacking of
 * archives. The two map readers also check that writing is stable: what they wrote must come out
 * the same after another round. A difference calls abort(), because the fuzzer's entry point
 * swallows exceptions and would miss it.
 */
#include <cstdlib>

#include "engine/Engine.h"
#include "engine/system/Files.h"
#include "engine/system/Zip.h"
#include "fuzz/Fuzz.h"
#include "settings/balance/DataReader.h"
#include "settings/maps/ExportMap.h"
#include "settings/maps/ExportedMap.h"
#include "support/Pack.h"

static const char* const olderMap = R"({"name": "glade", "defaultSize": {"x": 11, "y": 15},
  "properties": [{"key": "world", "value": "Forest"}],
  "layers": [{"name": "0", "size": {"x": 11, "y": 15}, "visible": true, "properties": [],
    "objects": [{"id": "saw", "category": "hazard", "position": {"x": 3, "y": 4}, "angle": 90.5, "properties": null}]}]})";

// The header names utf-16 although the literal holds plain 8-bit text, and FromXML must take it as
// it is, since an example may not throw.
static const char* const newerMap = R"(<?xml version="1.0" encoding="utf-16"?>
<Map DefaultWorldType="Lava" Version="2"><DefaultSize x="11" y="15" />
  <Properties><Item key="coins">1 &amp; 2</Item></Properties>
  <Items><PoolLink Name="a" Count="2" PoolName="ash" /><Prefab Name="b" PrefabName="Crater" />
    <Layer Name="c" WorldType="Lava"><Size x="9" y="14" /><OptionalVariants PoolName="ash" />
      <Items><MapObject id="1" mapItemId="saw" angle="0.1" sawWidth="5"><Position x="3" y="-4" /></MapObject></Items>
    </Layer></Items>
  <Pools><Pool Name="ash"><Layers><Layer Name="d" /></Layers></Pool></Pools></Map>)";

static void ReadOlder(const std::string& text) {
    // The input itself is no use for the comparison, as its spacing may differ from the writer's.
    // Only the first output is compared with the second.
    auto written = DataReader::Serialize(DataReader::Deserialize<ExportMap>(text));
    if (DataReader::Serialize(DataReader::Deserialize<ExportMap>(written)) != written) std::abort();
}

static void ReadNewer(const std::string& text) {
    auto written = ExportedMap::FromXML(text).ToXML();
    if (ExportedMap::FromXML(written).ToXML() != written) std::abort();
}

static void ReadArchive(const std::string& bytes) {
    Unzip(bytes, Engine::Files(), "Data", 1 << 20);
}

// The second archive has a folder entry and an entry with "../.." as its content, so that
// mutations start close to paths that lead out of the target folder.
std::vector<FuzzTarget> MapTargets() {
    return {
        {"map-json", {olderMap}, ReadOlder},
        {"map-xml", {newerMap}, ReadNewer},
        {"archive",
         {Pack({{"maps/glade_me.json", olderMap}, {"crater.xml", newerMap}}),
          Pack({{"maps/", ""}, {"maps/link", "../..", true}})},
         ReadArchive},
    };
}
