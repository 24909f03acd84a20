/*
 * Covers the two formats of level files, the XML of ExportedMap and the older JSON, and the
 * classes that load them. Maps are parsed from text and written back to compare them, and
 * LevelInfo reads files that the test puts into the engine's Data folder. Whether files may be
 * read at all hangs on the shared switch ExternalAssets::useResources, which the fixture turns off
 * before each test.
 */
#include "battle/level/layout/MapBuilder.h"
#include "battle/level/modes/LevelInfo.h"
#include "engine/system/Files.h"
#include "settings/loading/ExternalAssets.h"
#include "support/TestEngine.h"

using testing::HasSubstr;
using testing::StartsWith;

namespace {

struct MapFilesTest : testing::Test {
    MapFilesTest() {
        ExternalAssets::useResources() = false;
        // The level's name decides its files: Data/glade_me.json for the older format and
        // Data/glade.xml for version 2.
        level.name = "glade";
    }
    TestEngine test;
    LevelInfo level;
};

}  // namespace

TEST_F(MapFilesTest, WhatIsWrittenReadsBackTheSame) {
    // The text is compared as a whole with what ToXML returns, so indentation, the order of
    // attributes and escapes are all part of the format. The value of "blank" is a single space,
    // which a parser that drops whitespace would lose. The declaration says utf-16 although this
    // is a narrow string, so the bytes decide the encoding when it is read.
    const char* written = R"(<?xml version="1.0" encoding="utf-16"?>
<Map DefaultWorldType="Lava" Version="2">
  <DefaultSize x="11" y="15" />
  <Properties>
    <Item key="a&#xA;&quot;b">1 &lt; 2, schön</Item>
    <Item key="blank"> </Item>
  </Properties>
  <Items>
    <PoolLink Name="link" Count="2" PoolName="ash" />
    <Layer Name="c" WorldType="Lava">
      <Size x="9" y="14" />
      <OptionalVariants Count="0" FirstSectionName="d" />
      <Items>
        <MapObject id="1" mapItemId="saw" angle="0.1" wave="2" sawWidth="5" sawDirection="1" sawStartPoint="3" sawSpeedMul="1.5" damage="7" lazerCount="1" level="-1">
          <Position x="3" y="-4" />
        </MapObject>
      </Items>
    </Layer>
    <Prefab Name="b" PrefabName="Crater" />
  </Items>
  <Pools>
    <Pool Name="ash">
      <Layers>
        <Layer Name="d">
          <Items />
        </Layer>
      </Layers>
    </Pool>
    <Pool Name="none" />
  </Pools>
</Map>)";
    auto map = ExportedMap::FromXML(written);
    EXPECT_EQ(map.ToXML(), written);
    EXPECT_EQ(std::get<ExportedLayer>(map.Items[1]).Items[0].SawSpeedMul, 1.5f);
    auto again = ExportedMap::FromXML(written);
    EXPECT_EQ(again.Items, map.Items);
    EXPECT_EQ(again.Pools, map.Pools);
    // Two maps with equal contents are still different, because a map compares its lists by
    // identity and each parse makes new ones.
    EXPECT_NE(again, map) << "its lists are others";

    // Equality of layers leaves out their Items, but the hash takes them in. Code that wants to
    // know whether the contents changed can't rely on comparing layers.
    auto layer = std::get<ExportedLayer>(map.Items[1]), emptied = layer;
    emptied.Items.clear();
    EXPECT_EQ(layer, emptied);
    EXPECT_NE(layer.GetHashCode(), emptied.GetHashCode());
    // 2 * 397 is 794, and 794 ^ 3 gives 793.
    EXPECT_EQ(PointInt(2, 3).GetHashCode(), (2u * 397) ^ 3u);
}

TEST_F(MapFilesTest, WhatIsLeftOutHasItsDefaultInEitherEncoding) {
    std::string narrow = "<Map><New/><Items><Layer><Items><MapObject/></Items></Layer></Items></Map>",
                wide = "\xff\xfe";
    // Builds little-endian UTF-16 after the byte order mark: each ASCII letter is followed by a
    // zero byte. Both strings must then give the same map, and the unknown element New is passed
    // over in both.
    for (char letter : narrow) wide += {letter, '\0'};
    for (auto& bytes : {narrow, wide}) {
        auto map = ExportedMap::FromXML(bytes);
        EXPECT_EQ(map.DefaultWorldType, "Forest");
        EXPECT_EQ(map.DefaultSize, PointInt(13, 19));
        auto& object = std::get<ExportedLayer>(map.Items.at(0)).Items.at(0);
        EXPECT_EQ(std::tuple(object.SawSpeedMul, object.LazerCount, object.Level), std::tuple(1.f, 1, -1));
        EXPECT_FALSE(object.Position);
    }
}

TEST_F(MapFilesTest, ALevelReadsItsOwnAndSaysWhereOneIsDamaged) {
    // With no files at all the level is just absent, which is no error. Damaged files, further
    // down, throw.
    EXPECT_FALSE(level.Load());
    EXPECT_FALSE(level.IsVersion2());
    Engine::Files().Write("Data/glade_me.json",
                          R"({"name": "file", "layers": [{"objects": [{"position": {"x": 3}}]}]})");
    Engine::Files().Write("Data/glade.xml", "<Map/>");
    EXPECT_EQ(level.Load()->layers.at(0).objects.at(0).position->x, 3);
    // The presence of the XML file is what makes the level one of version 2.
    EXPECT_TRUE(level.IsVersion2());

    for (auto [text, place] : {std::pair("<Map>\n\n<Items></Map>", "glade.xml:3: "),
                               {"\n<Plan/>", "glade.xml:2: a map"},
                               {"<Map>\n<DefaultSize x='wide'/></Map>", "glade.xml:2: DefaultSize.x"}}) {
        Engine::Files().Write("Data/glade.xml", text);
        EXPECT_THAT(FailureOf([&] { level.Load2(); }), StartsWith(place));
    }
    Engine::Files().Write("Data/glade_me.json", "{\"layers\": 3}");
    EXPECT_THAT(FailureOf([&] { level.Load(); }), HasSubstr("glade_me.json"));

    // With packaged resources Load refuses to work, although both files still exist. LoadLevel can
    // nevertheless take the level from mapDataOverride.
    ExternalAssets::useResources() = true;
    EXPECT_EQ(FailureOf([&] { level.Load(); }), "Unsupported load level on device");
    level.mapDataOverride = R"({"name": "given"})";
    EXPECT_EQ(level.LoadLevel()->name, "given");
}

TEST_F(MapFilesTest, ABuilderCanWorkFromAMapThatIsReadAlready) {
    auto map = std::make_shared<ExportedMap>(ExportedMap::FromXML(R"(<Map DefaultWorldType="Lava" />)"));
    MapBuilder2 builder{std::make_shared<MapEditorBuildMapSource>(map)};
    EXPECT_TRUE(builder.mapSource->IsVersion2());
    // The very same object comes back, not a copy, so the builder sees later changes to the map.
    EXPECT_EQ(builder.mapSource->Load2(), map);
    EXPECT_EQ(builder.mapSource->WorldType(), WorldType::Forest) << "whatever the map says";
    EXPECT_FALSE(builder.mapSource->Load() || builder.mapSource->GetSectionInfo(0));
}
