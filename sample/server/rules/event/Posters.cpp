// News, banners and campaign pages name the event and the limited draw that are on. The sample answers were
// written for the tower and for the winter's draw.

#include "sample/server/rules/event/Posters.h"

#include "sample/server/Calendar.h"
#include "sample/server/rules/event/Events.h"
#include "sample/server/rules/gacha/Odds.h"

namespace velumen::sample {
namespace {

/// The entry of a list in `home` that has this number as its `key`, or null.
Json* EntryOf(Json& home, const char* list, const char* key, int value) {
  Json* entries = home.Find(list);
  if (!entries) return nullptr;
  for (Json& entry : entries->Items()) {
    if (entry.Get(key, 0) == value) return &entry;
  }
  return nullptr;
}

/// What the sample answers say of something that has begun, and what takes its place.
struct Poster {
  int sample_news, news;
  std::string title;
  int banner;  ///< the picture's number
  int link_type, page_type;
  std::string link;  ///< empty for the place that needs none
  DateTime begins, ends;
};

void Hang(Json& home, const Poster& poster) {
  Json* news = EntryOf(home, "news", "id", poster.sample_news);
  if (news && poster.news != poster.sample_news) {
    news->Set("id", poster.news);
    news->Set("title", poster.title);
    news->Set("thumbnail", "news_banner-thumb_" + std::to_string(poster.banner));
    news->Set("start_time", poster.begins.ToString("yyyy/MM/dd HH:mm"));
  }
  if (Json* banner = EntryOf(home, "news_banners", "link", poster.sample_news)) {
    banner->Set("id", poster.banner);
    banner->Set("link", poster.news);
  }
  if (Json* banner = EntryOf(home, "home_banners", "link_type", poster.link_type)) {
    banner->Set("id", poster.banner);
    if (!poster.link.empty()) banner->Set("link_id", poster.link);
  }
  Json* campaigns = home.Find("campaign_page_titles");
  if (!campaigns) return;
  for (Json& campaign : campaigns->Items()) {
    Json* page = EntryOf(campaign, "campaign_pages", "type", poster.page_type);
    if (!page) continue;
    page->Set("value", poster.link);
    page->Set("start_time", poster.begins.ToString());
    page->Set("end_time", poster.ends.ToString());
  }
}

/// Once it is over, it is no news that it has begun.
void TakeDown(Json& home, int news) {
  for (const auto& [list, key] : {std::pair{"news", "id"}, {"news_banners", "link"}}) {
    if (Json* entries = home.Find(list))
      std::erase_if(entries->Items(), [&](const Json& entry) { return entry.Get(key, 0) == news; });
  }
  home.Remove("home_news_images");
}

/// The campaigns run with the event, and their button bears its name.
void NameCampaigns(Json& home, int picture) {
  Json* campaigns = home.Find("campaign_page_titles");
  if (!campaigns) return;
  for (Json& campaign : campaigns->Items()) {
    for (const char* image : {"button_image", "logo_image"})
      campaign.Set(image, "campaign_logo_" + std::to_string(picture));
  }
}

void HangPosters(Call& call) {
  constexpr int kTowerNews = 312, kWinterDraw = 12, kWinterNews = 308;
  constexpr int kDrawLink = 1, kEventLink = 2, kDrawPage = 12, kEventPage = 14, kFirstDrawBanner = 100;
  const Json& event = EventOnStage(call);
  const int event_id = event.Get<int>("event_id");
  const int event_news = event_id == kTowerEvent ? kTowerNews : NewsOfEvent(event_id);
  const Announced announced = Announced::Of(event_id);
  Hang(call.answer, {.sample_news = kTowerNews,
                     .news = event_news,
                     .title = "「" + announced.name + "」開始了",
                     .banner = announced.picture,
                     .link_type = kEventLink,
                     .page_type = kEventPage,
                     .begins = event.Get<DateTime>("event_prepare_end_time").AddSeconds(1),
                     .ends = event.Get<DateTime>("event_end_time")});
  if (HasEventEnded(call)) TakeDown(call.answer, event_news);
  if (event_id != kTowerEvent) NameCampaigns(call.answer, announced.picture);

  const Row* draw = LimitedDraw(call.now);
  if (!draw) return;
  const DrawPeriod period = DrawPeriod::Of(*draw, call.now);
  Hang(call.answer, {.sample_news = kWinterNews,
                     .news = draw->Id() == kWinterDraw ? kWinterNews : NewsOfDraw(draw->Id()),
                     .title = "「" + draw->Text("gacha_name") + "」開始",
                     .banner = kFirstDrawBanner + draw->Id(),
                     .link_type = kDrawLink,
                     .page_type = kDrawPage,
                     .link = std::to_string(draw->Id()),
                     .begins = period.first,
                     .ends = period.last});
}

const Rules registered{After("game/home", HangPosters)};

}  // namespace

Announced Announced::Of(int event_id) {
  constexpr int kPictureOfChoice = 33;
  if (EventKind{RowOf("EventDataTable", event_id).Int("EventType")} == EventKind::choice)
    return {"點戲", kPictureOfChoice};
  return {RowOf("EventTable", event_id).Text("event_name"), event_id};
}
}  // namespace velumen::sample
