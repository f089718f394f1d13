/*
 * Connects the inspiration with the screen: a tap on the button clears the bottom area and runs
 * the command, and the notice that comes back starts the cut-in. RefreshPlace redraws the button
 * from the gauge.
 */
#include "game/training/places/hirameki/HiramekiPresenter.h"

#include "engine/values/Format.h"
#include "game/resources/language/Localized.h"
#include "game/training/places/kit/PlacePlate.h"

namespace velumen::Ikusei {

namespace {
const RegisterPresenter<HiramekiPresenter> registered(SpecialCommandId::Hirameki);
}

void HiramekiPresenter::InitializeSpecialCommandViews() {
  const auto inspire = [this] {
    constexpr float kPause = 0.1f;
    view->ClearBottomArea();
    Command([this] { return specialData().Hirameki(); }, Panel::Closes, kPause);
  };
  specialButton = AddButton("HiramekiActionButton", {this, inspire});
  cutIn = PlacePlate::Add("HiramekiCutIn", view->basicInfo->Node());
}

void HiramekiPresenter::RefreshPlace() {
  const int point = specialData().HiramekiPoint();
  specialButton->SetGauge(static_cast<float>(point) / HiramekiDataManager::MaxHiramekiPoint);
  // The badge shows raw points, so 110 points read as 110% while the gauge is filled to 110/120.
  specialButton->SetBadge(Format("{0}%", point));
  specialButton->SetReady(point >= HiramekiDataManager::GreatSuccessBorder);
  if (!specialData().CanHirameki()) view->actionButtons->SetUnableButton(CommandType::Special);
}

Task HiramekiPresenter::ExecSpecialCommandProcessOnNotice(NoticeInfo notice) {
  const CommuResultType result{notice.value1};
  co_await ShowResultCutIn(result, cutIn->ShowCutInPlate());
  // The message follows the cut-in, and the result's number picks its text.
  if (result == CommuResultType::Failed)
    co_await ShowSystemMessage(LocalizedGroup("IKUSEI_PRESENTER_HIRAMEKI_NOTICE_TEXT_{0}", notice.value1));
}

}  // namespace velumen::Ikusei
