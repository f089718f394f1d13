/*
 * Puts the dream's chance on the special button and runs Dream() straight from its click, with no
 * panel between. The manager's notice then brings the result in its first value, which picks the
 * cut-in.
 */
#include "engine/values/Format.h"
#include "game/training/places/dreaming/DreamingDataManager.h"
#include "game/training/places/kit/PlacePlate.h"
#include "game/training/places/kit/PlacePresenter.h"

namespace velumen::Ikusei {
namespace {

class DreamingPresenter : public PlacePresenter<DreamingDataManager> {
  void InitializeSpecialCommandViews() override {
    specialButton = AddButton("DreamingActionButton",
                              {this, [this] { Command([this] { return specialData().Dream(); }); }});
    cutIn = PlacePlate::Add("DreamingCutIn", view->basicInfo->Node());
  }

  void RefreshPlace() override {
    const int point = specialData().DreamingPoint();
    specialButton->SetGauge(static_cast<float>(point) / DreamingDataManager::kMaxPoint);
    // The points are the chance itself, hence the percent sign.
    specialButton->SetBadge(Format("{0}%", point));
    // Ready means full, while CanDreaming() asks only for necessaryPoint, so a dream may be
    // possible earlier.
    specialButton->SetReady(point == DreamingDataManager::kMaxPoint);
    if (!specialData().CanDreaming()) view->actionButtons->SetUnableButton(CommandType::Special);
  }

  Task ExecSpecialCommandProcessOnNotice(NoticeInfo notice) override {
    co_await ShowResultCutIn(CommuResultType{notice.value1}, cutIn->ShowCutInPlate());
  }

  Ref<PlaceButton> specialButton;
  Ref<PlacePlate> cutIn;
};

const RegisterPresenter<DreamingPresenter> registered(SpecialCommandId::Dreaming);

}  // namespace
}  // namespace velumen::Ikusei
