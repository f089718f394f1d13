/*
 * Registers a showing of the type specimen: a filled `secret` field, and a `name` field that is
 * put in edit first so that the typed and composed text lands there.
 */
#include "engine/Engine.h"
#include "engine/templates/Showing.h"
#include "engine/text/InputField.h"

namespace velumen {
namespace {

const Showing specimen("TypeSpecimen", [](Object& stage) {
  const Ref<Object> sheet = Instantiate("TypeSpecimen", &stage);
  sheet->Child("secret")->Find<InputField>()->SetText("lantern");
  sheet->Child("name")->Find<InputField>()->BeginEditing();
  Service<Keyboard>().Type("剪燈芯的");
  Service<Keyboard>().Compose("ㄖㄣˊ");
});

}  // namespace
}  // namespace velumen
