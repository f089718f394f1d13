/*
 * Fills a cell of the campaign list from its page. The loop asks the page whether it has begun and
 * ended as it binds the cell, and SetContentInfo turns these two flags into texts, masks and
 * button.
 */
#include "game/home/campaign/CampaignChildBanner.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/values/Strings.h"
#include "game/core/words/Deadline.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen {
namespace {

const Registered<CampaignChildBanner, CampaignBannerLoop> registered;

constexpr int kLongCaption = 8;
constexpr float kCaptionSize = 22;
constexpr float kLongCaptionSize = 18;
constexpr const char* kTimeFormat = "yyyy/M/d\nHH:mm";

}  // namespace

void CampaignChildBanner::Init(const Funcs& func) { Wire(detailButton->OnClick, func, 0); }

void CampaignChildBanner::SetContentInfo(const CampaignPageInfo::ChildInfo& page, bool start, bool finish) {
  SetInfo(page);
  for (const Ref<Label> caption : {Ref<Label>(detailButtonText), Ref<Label>(maskedButtonText)}) {
    // A caption of 7 UTF-16 units keeps size 22; from 8 on it gets 18.
    caption->SetTypeSize(Utf16Length(page.ButtonText) < kLongCaption ? kCaptionSize : kLongCaptionSize);
    caption->SetText(page.ButtonText);
  }

  // A page that has begun tells when it ends, one to come when it starts; once ended, the line
  // gives way to the ended mark.
  campaignTermText->SetText(start ? UntilText(LocalizeKey::TIME_END, page.EndTime, kTimeFormat)
                                  : Localized(LocalizeKey::TIME_START, page.StartTime.ToString(kTimeFormat)));
  campaignTermText->Node().SetActive(!finish);
  campaignEndText->SetActive(finish);

  ShowPicture(bannerImage, page.BannerImageFileName, PictureSize::Native);
  ShowPicture(bannerMask, page.BannerImageFileName, PictureSize::Native);
  bannerMask->Node().SetActive(finish);

  const bool has_link = page.LinkId != LinkId::None;
  detailButton->Node().SetActive(has_link);
  // A linked page that is not running keeps its button under the mask; without a link neither is
  // shown.
  detailButtonMask->SetActive(has_link && (!start || finish));
}

void CampaignBannerLoop::ContentSetInfo(Cell& cell, const CampaignPageInfo::ChildInfo& page) {
  static_cast<CampaignChildBanner&>(cell).SetContentInfo(page, page.HasStarted(), page.HasEnded());
}

}  // namespace velumen
