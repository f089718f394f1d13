// The two kinds of `KyaraAlbum`.

#include "game/core/words/ResourceNames.h"
#include "game/data/filters/ZukanShibori.h"
#include "game/data/player/cards/MiniZukanData.h"
#include "game/data/player/cards/RemovedCardInfo.h"
#include "game/data/player/cards/UserCharacterCardAlbum.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/data/tables/missions/MissionCharacterTable.h"
#include "game/home/Details.h"
#include "game/home/library/KyaraAlbum.h"

namespace velumen {
namespace {

// The album's rows are plain ints, while the filters return typed ids. The order is kept, as it is
// the sort order of the list.
template <class Id>
std::vector<int> AsNumbers(const std::vector<Id>& ids) {
  std::vector<int> numbers;
  for (const Id id : ids) numbers.push_back(static_cast<int>(id));
  return numbers;
}

}  // namespace

// The album of partner cards, whose rows are card ids. A cell draws the card's face from the id,
// so its entries leave `icon` empty.
class PartnerKyaraAlbum : public KyaraAlbum {
 public:
  PartnerKyaraAlbum()
      : KyaraAlbum({ZukanType::Ikusei, "HOME_GAME_MENU_PARTNER_CHARA_ALBUM_SORT_LABEL_",
                    "HOME_GAME_MENU_PARTNER_CHARA_NOT_HAVE_TITLE"}) {}

 private:
  std::vector<int> SortedIds(const ZukanShibori& filter) const override {
    return AsNumbers(filter.SortInfoIkusei());
  }
  // The size of the whole table, so the second number of the count stays the same under a filter.
  int ReleasedCount() const override { return DataManager::character_card_table().GetInfoCount(); }

  // A card that was obtained and later removed gives `obtained` true and `isPossession` false: it
  // still adds to the count, but its cell is dark and a tap brings the notice instead of details.
  Entry EntryOf(int id) const override {
    const bool obtained = DataManager::user_card_album().HasKyara(CardId{id});
    return {.name = DataManager::character_card_table().GetInfo(CardId{id}).name,
            .obtained = obtained,
            .isPossession = obtained && !DataManager::removeCardInfo().HasId(CardId{id})};
  }

  // The request is made of the id and fixed values, with an `exp` of 1. Nothing is read here from
  // the copy that the player holds.
  void AskForDetails(int id) const override {
    OpenDetails({.card_id = CardId{id}, .exp = 1, .is_default = true, .is_own = true});
  }
};

// The album of mini characters, whose rows are `MissionCharaId` numbers. Its cells need a picture
// by name, which `EntryOf` supplies.
class MiniKyaraAlbum : public KyaraAlbum {
 public:
  MiniKyaraAlbum()
      : KyaraAlbum({ZukanType::Mission, "HOME_GAME_MENU_MINI_CHARA_ALBUM_SORT_LABEL_",
                    "HOME_GAME_MENU_MINI_CHARA_NOT_HAVE_TITLE"}) {}

 private:
  std::vector<int> SortedIds(const ZukanShibori& filter) const override {
    return AsNumbers(filter.SortInfoMission());
  }
  int ReleasedCount() const override { return DataManager::mission_character_table().GetInfoCount(); }

  // There is no list of removed ones to ask here, so what is obtained is also possessed.
  Entry EntryOf(int id) const override {
    const bool obtained = DataManager::mini_zukan_info().HasKyara(MissionCharaId{id});
    return {.name = DataManager::mission_character_table().GetInfo(MissionCharaId{id}).name,
            .icon = Util::Named(Util::mission_chara_icon, id),
            .obtained = obtained,
            .isPossession = obtained};
  }

  // The details open below `shousaiParent`, so the album's `Init` must have run before a tap can
  // come here.
  void AskForDetails(int id) const override {
    OpenDetails(
        {.kind = SharedWindows::MiniRequest::Kind::Album, .id = MissionCharaId{id}, .parent = shousaiParent});
  }
};

const Registered<PartnerKyaraAlbum, MiniKyaraAlbum> registered;

}  // namespace velumen
