/*
 * Lists named views of the profile's windows, each of which opens its window on a stage with
 * sample data. The helpers return functions that run later. Such a function logs in to the sample
 * game and loads the sprite sheets before it builds the window, so that records and pictures are
 * there when it is filled.
 */
#include "engine/Engine.h"
#include "engine/draw/Image.h"
#include "engine/templates/Showing.h"
#include "engine/testing/Player.h"
#include "game/home/Features.h"
#include "game/home/HomeSheets.h"
#include "game/home/profile/EditProfileWindow.h"
#include "game/home/profile/GenderChangeWindow.h"
#include "game/home/profile/ShougouDetailWindow.h"
#include "game/home/profile/TitleWindow.h"
#include "game/resources/content/ResourceManager.h"
#include "game/workbench/SampleGame.h"

namespace velumen {
namespace {

void Load(Object& stage, const std::vector<std::string>& sheets) {
  Service<SampleGame>().LogIn();
  ResourceManager::Instance()->LoadSpritesbyList(sheets, {&stage, [] {}});
  // The load's callback does nothing, so this stretch of time is what lets the load end before the
  // caller goes on.
  Engine::Get().Play(0.2);
}

Showing::Open ProfileAfter(const char* button) {
  return [button](Object& stage) {
    Load(stage, {"syougou_spr"});
    Load(stage, {HomeBackgroundName()});
    OpenHomeWindow("ProfileWindow", &stage)
        ->Node()
        .Child("backdrop")
        ->Find<Image>()
        ->SetSprite(HomeBackgroundName());
    // The opening has to end before the tap, because the switch button is ignored until then.
    Engine::Get().Play(2.5, 0.1);
    if (button) player::Tap(button);
  };
}

template <class Window, class... Argument>
Showing::Open Editor(Argument... argument) {
  return [=](Object& stage) {
    Load(stage, {"syougou_spr"});
    const Ref<Window> window = Instantiate<Window>(&stage);
    // The arguments were copied into the returned function. The empty braces stand for the
    // callback, since nothing is to follow a save here.
    window->Init(argument..., {});
    window->Open();
  };
}

// Takes the method that fills the window, so that title 7 can be shown through either of two
// views.
Showing::Open Detail(void (ShougouDetailWindow::*view)(ShougouId)) {
  return [view](Object& stage) {
    Load(stage, {"syougou_spr", "item_icon_spr"});
    (*Instantiate<ShougouDetailWindow>(&stage).*view)(ShougouId{7});
  };
}

const Showing showings[] = {
    {"ProfileWindow", ProfileAfter(nullptr)},
    {"ProfileUnfolded", ProfileAfter("openTab")},
    {"ProfileRecord", ProfileAfter("switchButton")},
    {"TitleWindow", Editor<TitleWindow>(1)},
    {"ShougouDetailWindow", Detail(&ShougouDetailWindow::NoSyougouInit)},
    {"OwnedTitleDetail", Detail(&ShougouDetailWindow::SettingInit)},
    {"EditProfileWindow", Editor<EditProfileWindow>(EditProfileWindow::Kind::NickName)},
    {"EditName", Editor<EditProfileWindow>(EditProfileWindow::Kind::Name)},
    {"EditComment", Editor<EditProfileWindow>(EditProfileWindow::Kind::Hitokoto)},
    {"GenderChangeWindow", Editor<GenderChangeWindow>()},
};

}  // namespace
}  // namespace velumen
