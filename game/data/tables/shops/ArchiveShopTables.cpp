/*
 * Loads the archive shops and their products, and answers which products, currency or event
 * stories belong to a shop or chapter. The two tables are joined by the shop's id, which each
 * product carries. Both read their rows without the filter on column 1 that other tables use.
 */
#include "game/data/tables/shops/ArchiveShopTables.h"

#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<ArchiveShopTable> registered_archive_shop;
const RegisterTable<ArchiveShopItemTable> registered_archive_shop_item;

}  // namespace

void ArchiveShopTable::Read(const CSV& csv) {
  // An empty end becomes the latest possible date, so a shop without one stays open in a plain
  // comparison of dates.
  rows.Read(csv, [](SingleRow row) {
    return Info{
        .archiveShopId = row[0],
        .startTime = row[3],
        .endTime = row[4].MayBeEmpty(DateTime::Max()),
        .thumbnail = row[5],
        .order = row[6],
    };
  });
}

const ArchiveShopTable::Info& ArchiveShopTable::GetShopInfo(ArchiveShopId id) const {
  return FirstWhere(rows, Is(&Info::archiveShopId, id));
}

void ArchiveShopItemTable::Read(const CSV& csv) {
  // Unlike most keyed tables here, a later row replaces an earlier one with the same product id.
  rows.Read(csv, KeyAt{0}, Repeated::LastWins, [](SingleRow row) {
    return Info{
        .ArchiveShopItemId = row[0],
        .ArchiveShopId = row[2],
        .RewardGroupId = row[3].MayBeEmpty(),
        .ConsumeItemId = row[4],
        .Price = row[5],
        .Name = row[6],
        .MiniDescription = row[7],
        .Description = row[8],
        .Limit = row[9],
        .EventScenarioChapterId = row[10].Optional(),
        .EventScenarioId = row[11].Optional(),
    };
  });
}

const ArchiveShopItemTable::Info& ArchiveShopItemTable::GetArchiveShopItemInfo(ArchiveShopItemId id) const {
  return rows.Get(id);
}

std::vector<ArchiveShopItemTable::Info> ArchiveShopItemTable::GetArchiveShopItemInfos(
    ArchiveShopId shop) const {
  return Where(rows, Is(&Info::ArchiveShopId, shop));
}

ItemID ArchiveShopItemTable::GetConsumeItemId(ArchiveShopId shop) const {
  // One product speaks for the whole shop, so this fits shops whose products are all paid with the
  // same item.
  const Info* product = FindWhere(rows, Is(&Info::ArchiveShopId, shop));
  return product ? product->ConsumeItemId : ItemID::none;
}

ArchiveShopId ArchiveShopItemTable::GetArchiveShopIdByEventScenarioChapterId(int chapter_id) const {
  // If several shops sell the chapter, the shop of the first matching product is the answer.
  return FirstWhere(rows, Is(&Info::EventScenarioChapterId, chapter_id)).ArchiveShopId;
}

std::vector<ArchiveShopItemTable::Info> ArchiveShopItemTable::GetScenarioListByEventScenarioChapterId(
    int chapter_id) const {
  // A product can name a chapter without being a story, so the chapter alone is not enough: one
  // with chapter 7 and story 0 is left out.
  return Where(rows, [&](const Info& product) {
    return product.EventScenarioChapterId == chapter_id && product.EventScenarioId != 0;
  });
}

}  // namespace velumen
