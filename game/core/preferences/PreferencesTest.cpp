/*
 * Round trips through the real preference functions, then input that must fall back to the
 * default. The fixture supplies the engine whose store these functions use.
 */
#include "engine/testing/EngineFixture.h"
#include "engine/values/OrderedMap.h"
#include "game/core/preferences/PreferenceJson.h"
#include "game/core/preferences/PreferenceLists.h"
#include "game/core/preferences/SerializableDictionary.h"

namespace velumen {
namespace {

using StoredCollections = EngineFixture;
enum class Id : int {};

TEST_F(StoredCollections, EveryKindComesBackInItsOrder) {
  // Saves and reloads two entries whose keys are out of numeric order, one of them negative.
  const auto comes_back = []<class Value>(Value first, Value second) {
    const OrderedMap<Id, Value> map = {{Id{7}, first}, {Id{-3}, second}};
    Util::SaveDict("key", map);
    return Util::LoadDict<OrderedMap<Id, Value>>("key") == map;
  };
  EXPECT_TRUE(comes_back(1.5f, 0.1f));
  EXPECT_TRUE(comes_back(Id{1}, Id{2}));
  // 20,000 characters need a length of three bytes (0xA0, 0x9C, 0x01), the empty text a single
  // zero byte.
  EXPECT_TRUE(comes_back(std::string(20'000, 'x'), std::string()));
  EXPECT_TRUE(comes_back(std::vector{1, 2}, std::vector<int>{}));

  Util::SaveList("key", std::vector{Id{5}, Id{4}});
  EXPECT_EQ(Util::LoadList<Id>("key"), (std::vector{Id{5}, Id{4}}));
}

TEST_F(StoredCollections, OneEntryIsReadWithoutMakingTheKeyAndSetInItsPlace) {
  EXPECT_EQ(Util::LoadDictValue("zoom", Id{1}, 1.0f), 1);
  EXPECT_FALSE(Util::HasKey("zoom"));
  Util::SaveDictValue("zoom", Id{1}, 2.0f);
  Util::SaveDictValue("zoom", Id{2}, 3.0f);
  Util::SaveDictValue("zoom", Id{1}, 4.0f);
  using Zooms = OrderedMap<int, float>;
  EXPECT_EQ(Util::LoadDict<Zooms>("zoom"), (Zooms{{1, 4}, {2, 3}}));
}

TEST_F(StoredCollections, WhatDoesNotDecodeCountsAsAbsent) {
  // A nested list makes the message use every stage: root array, reference, late array, End.
  const Bytes whole = nrbf::Write(nrbf::Dictionary{{1, nrbf::List{5}}});
  const auto read = [](const std::string& text) {
    Util::SaveString("key", text);
    return Util::LoadDictValue("key", 1, std::vector{-1}).at(0);
  };
  // Reading stops at the End record, so the zeros behind it do no harm.
  EXPECT_EQ(read(ToBase64(whole + Bytes(100, '\0'))), 5);
  // Each cut loses at least the End record, the last byte, so even the longest prefix must fail.
  for (std::size_t cut = 0; cut < whole.size(); ++cut)
    EXPECT_EQ(read(ToBase64(whole.substr(0, cut))), -1) << cut;
  EXPECT_EQ(read("no Base64!"), -1);
  // The message is whole, but it holds a float where a list is asked for.
  EXPECT_EQ(read(ToBase64(nrbf::Write(nrbf::Dictionary{{1, 2.5f}}))), -1);
  // The key still holds that dictionary, whose object array is no list.
  EXPECT_EQ(Util::LoadList("key", std::vector{9}), std::vector{9});

  Util::SaveJson("key", "{cut");
  EXPECT_EQ(Util::LoadString("key"), "{cut");
  // The default is valid JSON but is not used, because the key has a text, if a broken one.
  EXPECT_FALSE(Util::LoadJson("key", "{}"));
}

// Key 1 comes twice, with 10 and 30: it keeps its first place and its last value.
TEST(SerializableDictionary, TheLastValueOfAKeyCounts) {
  IntIntDictionary lists{{1, 2, 1}, {10, 20, 30}};
  lists.FromDictionary(lists.ToDictionary());
  EXPECT_EQ(lists.keys, (std::vector{1, 2}));
  EXPECT_EQ(lists.values, (std::vector{30, 20}));
}

}  // namespace
}  // namespace velumen
