/*
 * Turns parameter changes into coloured lines that slide in from the left, stay for a second and
 * slide out again. The overloads all end in the one that takes a name and a number, which queues
 * the text in `waiting` and starts `ShowWaiting` if it is not running. That routine hands the
 * texts to `ShowOne`, where the size of `seqList` decides the row.
 */
#include "game/training/turn/LeftNoticeView.h"

#include <algorithm>

#include "engine/objects/Moves.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/training/model/IkuseiTexts.h"
#include "game/training/model/IkuseiUtil.h"

namespace velumen::Ikusei {

namespace {

const Registered<LeftNoticeView> registered;

constexpr int kNoticeSlots = 11;
constexpr float kNoticeWidth = 330, kNoticeHeight = 64;

}  // namespace

void LeftNoticeView::NoticeParamChange(std::string name, int param) {
  waiting.push_back(
      Format(param < 0 ? "<color=#f1333c>{0} －{1}</color>" : "<color=#3039e0>{0} ＋{1}</color>", name,
             std::abs(param)));
  if (showing.IsOver()) showing = Start(ShowWaiting());
}

void LeftNoticeView::NoticeParamChange(const ParamValue& val) {
  for (const ParamType type : IkuseiUtil::ParamTypeList) {
    if (val.GetVal(type) > 0) NoticeParamChange(IkuseiUtil::GetParamName(type), val.GetVal(type));
  }
}

void LeftNoticeView::NoticeParamChange(const NoticeInfo& info) {
  // The change is value3 less value2, so 40 and 35 give -5, shown in red.
  NoticeParamChange(IkuseiUtil::GetParamName(ParamType{info.value1}), info.value3 - info.value2);
}

Task LeftNoticeView::ShowWaiting() {
  while (!waiting.empty()) {
    // Rows are given back only when every notice has ended, because the row comes from the list's
    // size: with three listed, the next lies at -192. Removing single ones would put a new notice
    // over one still shown.
    if (std::ranges::all_of(seqList, &Tween::IsOver)) seqList.clear();
    if (seqList.size() < kNoticeSlots) {
      ShowOne(waiting.front());
      waiting.pop_front();
    }
    co_await RealSeconds(0.05);
  }
}

void LeftNoticeView::ShowOne(const std::string& text) {
  const Ref<Object> plate = slot.Make(&Node());
  plate->FindBelow<Label>()->SetText(text);
  plate->place.SetAnchored({-kNoticeWidth, -kNoticeHeight * seqList.size()});
  seqList.push_back(Sequence(plate)
                        .Append(MoveToX(plate, 0, 0.5f).With(Ease::OutQuint))
                        .Wait(1)
                        .Append(MoveToX(plate, -kNoticeWidth, 0.5f).With(Ease::OutQuint))
                        .Then({plate, [plate] { plate->Destroy(); }}));
}

void LeftNoticeView::CompleteParamChange() {
  // Swapping the list out first leaves it empty, so the next notice takes the top row. Texts still
  // in `waiting` are not dropped.
  for (const Tween& notice : std::exchange(seqList, {})) notice.Complete();
}

}  // namespace velumen::Ikusei
