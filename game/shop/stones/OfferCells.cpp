/*
 * Draws the offers as cells and leads their buttons to the right window. The banners for wide
 * stones, passes and packs share `ShowOffer` for picture, name and price, and `ShowTime`,
 * `ShowEnded` and `ShowHeld` for their state. Each `Init` keeps the product, or for packs just its
 * id, because `Buy` and `Detail` need it when the player taps later. No cell starts a payment:
 * `Buy` opens a confirmation window, for some offers after a check that the sale still runs.
 */
#include "game/shop/stones/OfferCells.h"

#include "engine/Engine.h"
#include "engine/draw/Image.h"
#include "engine/objects/Component.h"
#include "engine/templates/Style.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "game/core/words/Countdowns.h"
#include "game/core/words/Deadline.h"
#include "game/core/words/ResourceNames.h"
#include "game/core/words/Texts.h"
#include "game/data/Ids.h"
#include "game/data/ServerClock.h"
#include "game/data/player/shops/ValidPassesInfo.h"
#include "game/data/tables/events/EventTables.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/shop/common/ShopWords.h"
#include "game/shop/purchase/ManaShopEndpoints.h"
#include "game/shop/purchase/SaleWindow.h"
#include "game/shop/stones/Confirmations.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/deals/ShopDialog.h"

namespace velumen {
namespace {

const Registered<ManaStoneSetWide> registered_wide;
const Registered<ManaStoneSet> registered_small;
const Registered<ManaShopPasses> registered_pass;
const Registered<ManaShopPackContent> registered_pack_content;
const Registered<NextPackContent> registered_next_pack;

// The first is for the time left to buy, the second for the time left on a pass already held.
constexpr char kSaleLeft[] = "HOME_MANA_SHOP_PASSES_LIMIT_{0}_1",
               kPassLeft[] = "HOME_MANA_SHOP_PASSES_LIMIT_{0}_2";
constexpr int kBuyAgainHours = 78;

// `picture` is passed separately because wide cells name theirs by `resource_id` and small ones by
// `id`. If the sale is over, `CheckItemDate` tells the player and no window opens.
void ConfirmStones(const ManaShopTable::Info& product, int picture) {
  if (CheckItemDate(product.end_date))
    Instantiate<PurchaseCheck>(ShopWindows())->Init(product, Util::Named(Util::mana_shop_illust, picture));
}

// Only these passes get the text about buying again while one is held.
bool RunsByDays(const ManaShopTable::Info& pass) {
  return pass.limitTimeType == ManaShopLimitTimeType::None ||
         pass.limitTimeType == ManaShopLimitTimeType::Monthly;
}

}  // namespace

void OfferBanner::ShowOffer(const std::string& banner, const std::string& product_name,
                            const std::string& price_text) {
  ShowPicture(mainButton->TargetImage(), banner);
  productName->SetText(WithLineBreaks(product_name));
  price->SetText(price_text);
}

void OfferBanner::ShowTime(const std::string& text) {
  // The parent is switched, not just the label, so that whatever surrounds the time goes with it
  // when the text is empty.
  time->Node().Parent()->SetActive(!text.empty());
  time->SetText(text);
}

void OfferBanner::ShowEnded(bool sold_out) {
  // The offer stays in view but its main button no longer answers. The stamp tells a used-up limit
  // from a sale that is over.
  mainButton->SetEnabled(false);
  stamp->SetSprite(sold_out ? "stamp_sold" : "stamp_over");
  stamp->Node().Parent()->SetActive(true);
}

void OfferBanner::ShowHeld() {
  // Held passes can't be tapped either, but they get quieter colours instead of a stamp.
  mainButton->SetEnabled(false);
  priceTag->SetSprite("count_quiet");
  price->SetColor(StyleColor("cream"));
}

// ---- Stones ----

void ManaStoneSetWide::Init(const ManaShopTable::Info& product) {
  info = product;
  const std::string key = "HOME_MANA_SHOP_MANA_STONE_SET_WIDE_";
  Node().name = Util::Named("product", info.id);
  ShowOffer(Util::Named(Util::mana_shop_banner, info.resource_id), info.name,
            Localized(key + "PRICE", Util::Get3DigitSring(info.price)));
  const bool has_bonus = info.bonus_reward_group_id != RewardGroupId::none;
  std::string stones = Localized(key + "NUM", Util::Get3DigitSring(info.num));
  // Only a limit above 0 is written out. A limit of 0 means sold out and is dealt with below.
  if (info.limit > 0) stones += "・" + Localized(key + "LIMIT_COUNT", info.limit);
  firstLine->SetText(stones);
  secondLine->SetText(Localized(key + "DETAIL_NUM_2", info.charge) +
                      (info.free != 0 ? Localized(key + "DETAIL_NUM_1", info.free) : "") +
                      (has_bonus ? Localized(key + "DETAIL_BONUS") : ""));
  // Without a bonus there is no way to `Detail`, which would have no group to list.
  detailButton->SetActive(has_bonus);
  // Returns before the time is set, since a sold-out offer has nothing left to count down.
  if (info.limit == 0) return ShowEnded(true);
  // The product's own end wins. A monthly product without one runs to the end of the current
  // month.
  if (info.has_limit_date() || info.limitTimeType == ManaShopLimitTimeType::Monthly)
    ShowTime(TimeLeftUntil(key + "LIMIT_{0}", info.has_limit_date() ? info.end_date : ThisMonth().end));
}

void ManaStoneSetWide::Buy() { ConfirmStones(info, info.resource_id); }

void ManaStoneSetWide::Detail() {
  Instantiate<ManaBonusList>(ShopWindows())->Initialize(info.bonus_reward_group_id);
}

void ManaStoneSet::Init(const ManaShopTable::Info& product) {
  info = product;
  Node().name = Util::Named("product", info.id);
  ShowPicture(manaStoneKyara, Util::Named(Util::mana_shop_illust, info.id));
  numText->SetText(Localized("HOME_MANA_SHOP_MANA_STONE_SET_NUM", Util::Get3DigitSring(info.num)));
  detailNumText->Node().SetActive(info.free != 0);
  // The text is written for one line, with "・" between its parts. Here the parts go below each
  // other: "a・b" becomes "a" over "b".
  detailNumText->SetText(
      ReplaceAll(Localized("HOME_MANA_SHOP_MANA_STONE_SET_DETAIL_NUM", Util::Get3DigitSring(info.charge),
                           Util::Get3DigitSring(info.free)),
                 "・", "\n"));
  price->SetText(Localized("HOME_MANA_SHOP_MANA_STONE_SET_PRICE", Util::Get3DigitSring(info.price)));
}

void ManaStoneSet::ManaStoneButton() { ConfirmStones(info, info.id); }

// ---- Passes ----

void ManaShopPasses::ShowPass(const ManaShopTable::Info& product, bool shows_price) {
  info = product;
  Node().name = Util::Named("product", info.id);
  // The first line of a name says what kind it is, the second what it does.
  const std::string name = WithLineBreaks(info.name);
  // For "A\nB" the banner gets "A" and `firstLine` gets "B". If there is no break, `line_end` is
  // `npos`, so `substr` gives the whole name and `firstLine` is left alone.
  const std::size_t line_end = name.find('\n');
  // Special products share one banner, while passes have one for each `resource_id`.
  ShowOffer(info.productType == ManaShopProductType::Special
                ? Util::mana_shop_special_banner
                : Format(Util::mana_shop_passes, info.resource_id),
            name.substr(0, line_end),
            shows_price ? Localized("HOME_MANA_SHOP_PASSES_PRICE", Util::Get3DigitSring(info.price))
                        : Localized("HOME_MANA_SHOP_PASSES_VALID"));
  if (line_end != std::string::npos) firstLine->SetText(name.substr(line_end + 1));
}

bool ManaShopPasses::CanBuy() const {
  // For an event pass only the end of its sale window counts, by the server's clock; `IsReleased`
  // decides for the others.
  return info.IsEventPass() ? DataManager::GetAcutalServerTime() < SaleWindowOf(info).end : info.IsReleased();
}

void ManaShopPasses::InitSalePassItem(const ManaShopTable::Info& product) {
  ShowPass(product, true);
  // An id below 0 means that the player doesn't hold this pass.
  const ValidPassesInfo::Info held = DataManager::valid_passes_info().GetInfo(info.id);
  if (RunsByDays(info) && held.id >= 0)
    secondLine->SetText(TimeLeftUntil(kPassLeft, held.time) + "・" + Localized("SHOP_PASSES_AGAIN"));
  // Comes after the line for holders, so someone whose pass still runs sees its time left even
  // when the sale is over.
  if (!CanBuy()) return ShowEnded(false);
  if (info.IsEventPass() || (info.productType == ManaShopProductType::BonusPass && info.has_limit_date()))
    ShowTime(TimeLeftUntil(kSaleLeft, SaleWindowOf(info).end));
}

void ManaShopPasses::InitPurchasedPassItem(const ManaShopTable::Info& product) {
  // An id of 0 means that the server doesn't list the product. The price then gives way to the
  // text for a valid pass, as it does for event passes and products that aren't released.
  const bool is_on_sale = DataManager::mana_shop_table().GetSingleInfoByServer(product.id).id != 0;
  ShowPass(product, is_on_sale && product.IsReleased() && !product.IsEventPass());
  ShowHeld();
  // An event pass lasts as long as the running event; the other passes carry their own end.
  const DateTime end = info.IsEventPass() ? DataManager::event_table().GetEventEnd(RunningEventId())
                                          : DataManager::valid_passes_info().GetInfo(info.id).time;
  ShowTime(TimeLeftUntil(kPassLeft, end));
  // The hint appears when the pass has less than 78 hours left: at 77 it shows, at exactly 78 it
  // doesn't yet. Passes with a limit date never get it.
  if (RunsByDays(info) && !info.has_limit_date() &&
      DataManager::GetTimeDifference(end).TotalHours() < kBuyAgainHours)
    secondLine->SetKey("SHOP_PASSES_AGAIN");
}

void ManaShopPasses::InitSpecialItem(const ManaShopTable::Info& product) {
  ShowPass(product, true);
  if (info.has_limit_date()) ShowTime(TimeLeftUntil(kSaleLeft, info.end_date));
}

void ManaShopPasses::Buy() {
  // No check of the date here, because the window that opens tests the end itself when the player
  // buys.
  if (info.productType == ManaShopProductType::Special)
    return Instantiate<RankPackConfirmationWindow>(ShopWindows())->InitSpecial(info.id);
  if (!CanBuy()) {
    OpenProductOutLimitWindow();
    // Comes last on purpose: the shop answers by filling its page again, which destroys this cell,
    // so nothing after it may use the cell's members.
    return Service<ManaShopEvents>().OnOffersChanged.Fire();
  }
  if (CheckItemDate(info.end_date)) Instantiate<ManaShopPassesConfirmationWindow>(ShopWindows())->Init(info);
}

void ManaShopPasses::Detail() {
  // Passes explain themselves on a web page; special products list their rewards instead.
  if (info.productType != ManaShopProductType::Special) return OpenShopPage("manashop/" + info.html_name);
  Instantiate<ManaBonusList>(ShopWindows())->Initialize(info.bonus_reward_group_id);
}

// ---- Packs ----

void ManaShopPackContent::Init(const ManaShopPackInfo::Info& offer) {
  // The id is enough, as both windows look up the offer and the product again when they open.
  manaShopId = offer.Id;
  Node().name = Util::Named("product", offer.Id);
  const ManaShopTable::Info product = DataManager::mana_shop_table().GetSingleInfo(offer.Id);
  ShowOffer(product.productType == ManaShopProductType::RankUpPack ? Util::rank_pack_banner
                                                                   : Util::archive_pack_banner,
            product.name,
            Localized("HOME_MANA_SHOP_RANKPACK_CONTENT_PRICE", Util::Get3DigitSring(product.price)));
  picture->Node().SetActive(true);
  ShowPicture(picture, Util::Named(Util::pack_base_icon, product.resource_id));
  firstLine->SetText(Localized("HOME_MANA_SHOP_RANKPACK_CONTENT_LIMIT_TEXT", offer.limit));
  // An offer without a real deadline gets no countdown.
  if (IsDeadline(offer.end_time)) Start(CountDown(offer.end_time));
}

Task ManaShopPackContent::CountDown(DateTime end) {
  for (;;) {
    // Worked out from the end each time and not counted down from the last value, so small delays
    // in the waiting don't add up. The loop has no end of its own.
    const TimeSpan left = countdown::LeftUntil(end);
    ShowTime(countdown::AllHours(left));
    co_await Seconds(1);
  }
}

// An offer that has run out can still be opened from here; `RankPackConfirmationWindow::Buy` is
// where its end is tested.
void ManaShopPackContent::Buy() { Instantiate<RankPackConfirmationWindow>(ShopWindows())->Init(manaShopId); }

void ManaShopPackContent::Detail() { Instantiate<RankPackDetail>(ShopWindows())->Init(manaShopId); }

void NextPackContent::Init(const NextPackInfo::ArchiveInfo& next) {
  // The announcement carries only the product's id, so the name comes from the shop's table.
  nextProductNameText->SetText(WithLineBreaks(DataManager::mana_shop_table().GetSingleInfo(next.Id).name));
  loginDaysText->SetText(std::to_string(next.RemainingLoginDay));
}

}  // namespace velumen
