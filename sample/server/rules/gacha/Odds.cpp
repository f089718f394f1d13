#include "sample/server/rules/gacha/Odds.h"

#include <algorithm>
#include <numeric>

#include "engine/values/Format.h"
#include "engine/values/Random.h"
#include "engine/values/Strings.h"
#include "sample/Sources.h"
#include "sample/server/Calendar.h"
#include "sample/server/books/Rows.h"

namespace velumen::sample {
namespace {

enum Rank { kN, kR, kSr, kSsr };
enum PromiseKind { kNone, kAllR, kOneR, kAllSr, kOneSr, kAllSsr, kOneSsr, kDaily };
constexpr const char* kRankNames[] = {"N", "R", "SR", "SSR"};

const Rows& Prices() {
  static const Rows rows("prices", ReadSource("server/rules/gacha/prices.csv"));
  return rows;
}

std::vector<int> CardsOnBanners(int gacha_id) {
  static const Rows banners("draws", ReadSource("look/widgets/draws.csv"));
  std::vector<int> cards;
  for (const std::string_view name : Split(RowOf("GachaTable", gacha_id).Text("banner_name"), '#')) {
    const Row* banner = banners.Find(ParseInt(name.substr(name.rfind('_') + 1)));
    if (!banner) continue;
    for (const char* place : {"left", "middle", "right"}) cards.push_back(banner->Int(place));
  }
  return cards;
}

std::string OddsLine(std::string_view title, const std::array<int, 4>& odds) {
  std::vector<std::string> parts;
  for (int rank = kSsr; rank >= kN; --rank) {
    if (odds[rank] > 0) parts.push_back(Format("{0} {1:0.##}%", kRankNames[rank], odds[rank] / 100.0));
  }
  return Format("<li>{0}<br>{1}</li>", title, Join(parts, "・"));
}

std::string OfferSection(const DrawOffer& offer) {
  const Row& price = *offer.price;
  const int last = offer.CardCount() - 1;
  std::string html = Format("<h3>{0}</h3><ul><li>{1} ×{2}，{3} 張{4}</li>",
                            price.Has("text") ? price.Text("text") : offer.button->Text("name"),
                            RowOf("ItemTable", price.Int("cost_item")).Text("name"), price.Int("cost_count"),
                            last + 1, offer.button->Int("select_gacha_flag") ? "裡選 1 張" : "");
  if (offer.Odds(0) == offer.Odds(last)) {
    html += OddsLine("每一張", offer.Odds(0));
  } else {
    html += OddsLine(Format("前 {0} 張", last), offer.Odds(0)) + OddsLine("最後一張", offer.Odds(last));
  }
  if (price.Has("slips")) html += "<li>附一支籤，籤上的禮物寄到信箱。</li>";
  if (offer.button->Int("only_unowned_gacha_flag"))
    html += "<li>只出現沒有的夥伴卡。某個稀有度集滿後，機率按比例分給其他稀有度。</li>";
  return html + "</ul>";
}

std::string CardName(int id) { return "【" + RowOf("CharacterCardTable", id).Text("name") + "】"; }

}  // namespace

std::vector<DrawOffer> DrawOffer::Of(const Row& button) {
  std::vector<DrawOffer> steps;
  for (const Row* price : Prices().Where("button", button.Id())) steps.push_back({&button, price});
  return steps;
}

int DrawOffer::Promise() const { return price->Int("promise", button->Int("type_id")); }
int DrawOffer::CardCount() const { return button->Int("card_count"); }
bool DrawOffer::IsDaily() const { return Promise() == kDaily; }

std::array<int, 4> DrawOffer::Odds(int place) const {
  std::array<int, 4> odds{0, 4000, 1200, 300 * price->Int("ssr_times", 1)};
  odds[kN] = 10000 - std::reduce(odds.begin(), odds.end());

  const int promise = Promise();
  if (promise == kNone || promise == kDaily) return odds;
  const bool is_for_all = promise % 2 == 1;
  const int least = (promise + 1) / 2;
  if (is_for_all || place == CardCount() - 1) {
    for (int rank = kN; rank < least; ++rank) odds[least] += std::exchange(odds[rank], 0);
  }
  return odds;
}

DrawPeriod DrawPeriod::Of(const Row& draw, DateTime now) {
  const int years = YearsSinceTables(now);
  return {YearsLater(draw.Date("start_date"), years),
          YearsLater(draw.Date("end_date", DateTime::Max()), years)};
}

const Row* LimitedDraw(DateTime now) {
  constexpr int kLimited = 1;
  for (const Row* draw : RowsOf("GachaTable").Where("flag_type", kLimited)) {
    if (DrawPeriod::Of(*draw, now).Holds(now)) return draw;
  }
  return nullptr;
}

DrawPool::DrawPool(int gacha_id, DateTime now, std::span<const int> without) {
  const std::vector<int> shown = CardsOnBanners(gacha_id);
  for (const Row& card : RowsOf("CharacterCardTable")) {
    if (card.Date("start_time") > now || std::ranges::count(without, card.Id())) continue;
    (std::ranges::count(shown, card.Id()) ? featured : plain.at(card.Int("rarity") - 1)).push_back(card.Id());
  }
}

void DrawPool::Remove(int card_id) {
  std::erase(featured, card_id);
  for (std::vector<int>& cards : plain) std::erase(cards, card_id);
}

bool DrawPool::Has(std::size_t rank) const {
  return !plain[rank].empty() || (rank == kSsr && !featured.empty());
}

bool DrawPool::Serves(const DrawOffer& offer) const {
  const std::array<int, 4> odds = offer.Odds(offer.CardCount() - 1);
  for (std::size_t rank = kN; rank <= kSsr; ++rank) {
    if (odds[rank] > 0 && Has(rank)) return true;
  }
  return false;
}

int DrawPool::Draw(std::array<int, 4> odds, RandomSource& dice) const {
  for (std::size_t rank = kN; rank <= kSsr; ++rank) {
    if (!Has(rank)) odds[rank] = 0;
  }
  int rank = kSsr;
  for (int left = dice.Range(0, std::reduce(odds.begin(), odds.end())); rank > kN && left >= odds[rank];)
    left -= odds[rank--];
  const bool is_featured =
      rank == kSsr && !featured.empty() && (plain[kSsr].empty() || dice.Range(0, 100) < kFeaturedPercent);
  return dice.Pick(is_featured ? featured : plain[rank]);
}

std::optional<std::string> DrawPage(std::string_view file) {
  if (!file.starts_with("gacha_") || !file.ends_with(".html")) return {};
  const std::string_view name = file.substr(0, file.rfind('.'));
  const Row* draw = RowsOf("GachaTable").Find(TryParseInt(name.substr(name.rfind('_') + 1)).value_or(0));
  if (!draw) return {};

  std::string html = Format(R"(<h1>{0}</h1><img src="../pictures/{1}.png" alt="">)", draw->Text("gacha_name"),
                            draw->Text("short_banner_name"));
  const std::vector<const Row*> buttons = RowsOf("GachaButtonTable").Where("gacha_id", draw->Id());
  if (buttons.empty())
    return html +
           "<p>用一張自選召喚券，打開一種召喚。打開了就不會再關上。</p><p>機率寫在各種召喚的說明裡。</p>";

  html += "<h2>機率</h2>";
  for (const Row* button : buttons) {
    for (const DrawOffer& offer : DrawOffer::Of(*button)) html += OfferSection(offer);
  }
  html +=
      Format("<h2>機率提升</h2><p>出現 SSR 時，有 {0}% 是這幾張之一：</p><ul>", DrawPool::kFeaturedPercent);
  for (const int card : CardsOnBanners(draw->Id())) html += "<li>" + CardName(card) + "</li>";
  return html + "</ul><p>其餘已經登場的夥伴卡都會出現；同一稀有度裡，每張的機率相同。</p>";
}

}  // namespace velumen::sample
