#pragma once

#include "game/training/places/hirameki/HiramekiDataManager.h"
#include "game/training/places/kit/PlacePresenter.h"

namespace velumen::Ikusei {

class PlacePlate;

/// The gauge on the button, and the inspiration's result. There is no panel.
class HiramekiPresenter : public PlacePresenter<HiramekiDataManager> {
 protected:
  void InitializeSpecialCommandViews() override;
  void RefreshPlace() override;
  Task ExecSpecialCommandProcessOnNotice(NoticeInfo notice) override;

 private:
  Ref<PlaceButton> specialButton;
  Ref<PlacePlate> cutIn;
};

}  // namespace velumen::Ikusei
