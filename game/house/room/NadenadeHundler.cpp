#include "engine/templates/Link.h"
#include "engine/templates/Registered.h"
#include "engine/touch/Handlers.h"
#include "engine/touch/Hits.h"
#include "game/house/room/RoomController.h"

namespace velumen {

/// Stands on each touch area of a wizard's room, and tells the room what fingers do there. `part` is the
/// number of its `BodyType`.
class NadenadeHundler : public Component, public PressHandler, public DragHandler {
 public:
  void OnPointerDown(const PointerEvent& event) override {
    is_pressed = true;
    RoomController::Instance()->BeginNade(event.position);
  }
  float DragThreshold() const override { return 0; }
  /// Where a window has just closed nothing is pressed, but a stroke may begin.
  void OnBeginDrag(const PointerEvent& event) override {
    if (!is_pressed) RoomController::Instance()->BeginNade(event.press_position);
  }
  void OnDrag(const PointerEvent& event) override {
    const Ref<Object> under = TopHitAt(event.position);
    if (const Ref<NadenadeHundler> area = under ? under->Find<NadenadeHundler>() : nullptr)
      RoomController::Instance()->AddNade(area->bodyType(), event.position);
  }
  void OnPointerUp(const PointerEvent&) override {
    is_pressed = false;
    RoomController::Instance()->EndNade(bodyType());
  }

 private:
  BodyType bodyType() const { return BodyType{*type}; }

  Setting<int> type{this, "part", static_cast<int>(BodyType::Other)};
  bool is_pressed = false;
};

namespace {

const Registered<NadenadeHundler> registered;

}  // namespace
}  // namespace velumen
