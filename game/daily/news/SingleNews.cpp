/*
 * Fills a row of the news list, sizes it by its content, and passes a tap on with the id of the
 * news. ShowNewsTag stands apart from the row because the page view labels its own tag with it.
 */
#include "game/daily/news/SingleNews.h"

#include <algorithm>

#include "engine/draw/Image.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen {
namespace {

const Registered<SingleNews> registered;

/// By the number of line feeds in the title.
constexpr float kNewsRowHeights[] = {114.5f, 144.7f, 174};
constexpr float kTitleBesideBanner = 362.9f;

}  // namespace

void ShowNewsTag(const Ref<Image>& plate, NewsTag tag) {
  // A tag out of range is shown as Important, and so gets the warning plate.
  if (tag < NewsTag::Important || tag > NewsTag::Other) tag = NewsTag::Important;
  const bool warns = tag == NewsTag::Important || tag == NewsTag::Bug || tag == NewsTag::Mentenance;
  plate->SetSprite(warns ? "count_look" : "count_quiet");
  plate->Node().FindBelow<Label>()->SetText(LocalizedGroup("NEWS_TAG_{0}", static_cast<int>(tag)));
}

void SingleNews::init(const NewsInfo::Info& news, Callback<int> OnClickAction) {
  id = news.id;
  tab_id = news.Tab();
  ShowNewsTag(tag_image, news.tag);
  title->SetText(news.title);
  // Keeps what stands before the first space. Without a space, find returns npos and the whole
  // text stays.
  date->SetText(news.date.substr(0, news.date.find(' ')));
  is_new->SetActive(!news.IsRead());

  const bool has_banner = !news.thumb_name.empty();
  // Capped at 2, the last index of the height table: a title with four line feeds gets 174, like
  // one with two.
  const auto line_feeds = std::min<std::size_t>(std::ranges::count(news.title, '\n'), 2);
  // A banner fixes the height at 144.7, whatever the number of line feeds.
  Node().place.SetHeight(kNewsRowHeights[has_banner ? 1 : line_feeds]);
  banner->Node().SetActive(has_banner);
  if (has_banner) {
    ShowPicture(banner, news.thumb_name);
    title->Node().place.SetWidth(kTitleBesideBanner);
  }

  button->OnClick.Add(this, [this, OnClickAction] {
    OnClickAction(id);
    is_new->SetActive(false);
  });
}

}  // namespace velumen
