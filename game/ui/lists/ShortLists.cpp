#include <algorithm>

#include "engine/draw/Image.h"
#include "engine/lists/ScrollView.h"
#include "engine/templates/Link.h"

namespace velumen {
namespace {

/// On a picture in a list: it stands at the foot of the list, as long as the rows leave it the room.
class ListFoot : public Component {
 public:
  void Build() override { Follow(); }
  void OnAnimated() override { Follow(); }

 private:
  void Follow() {
    constexpr float kAir = 24;
    const Ref<ScrollView> view = Node().Parent()->Find<ScrollView>();
    const Vec2 room = view->ViewSize(), own = Node().place.Size();
    const float scale = std::min(room.x / own.x, 1.0f);
    Node().place.SetScale(scale);
    Node().Find<Image>()->SetEnabled(room.y - view->Content().place.Size().y >= own.y * scale + kAir);
  }
};

/// On a list that fills the sheet that it stands on: this is only as high as the rows, between `least` and
/// what its template says.
class SnugSheet : public Component {
 public:
  void Build() override { most = Node().Parent()->place.Size().y; }
  void OnAnimated() override {
    Place& sheet = Node().Parent()->place;
    const Ref<ScrollView> view = Node().Find<ScrollView>();
    const Vec2 size = sheet.Size();
    const float missing = view->Content().place.Size().y - view->ViewSize().y;
    const float height = std::clamp(size.y + missing, std::min<float>(least, most), most);
    if (height != size.y) sheet.SetSize({size.x, height});
  }

 private:
  Setting<float> least{this, "least", 320};
  float most = 0;
};

const Registered<ListFoot, SnugSheet> registered;

}  // namespace
}  // namespace velumen
