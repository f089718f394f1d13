#include "engine/templates/Showing.h"
#include "game/data/player/TitleInfo.h"
#include "game/title/NewUserManager.h"
#include "game/title/TitleMenuManager.h"
#include "game/title/VersionErrorWindow.h"

namespace velumen {
namespace {

Ref<Object> Title(Object& stage) { return Instantiate("TitleScene", stage.Parent()); }

void OpenTerms(Object& stage) {
  DataManager::title_info().service_term = {1, "terms_of_service"};
  Title(stage)->FindBelow<NewUserManager>()->Open(/*isCreateUser=*/true);
}

// The later windows of a registration are among the pictures of `./play --walk FOLDER`.
const Showing menu("TitleMenu",
                   [](Object& stage) { Title(stage)->FindBelow<TitleMenuManager>()->OpenMenu(); });
const Showing terms("TitleTerms", OpenTerms);
const Showing version("VersionErrorWindow",
                      [](Object& stage) { Instantiate<VersionErrorWindow>(&stage)->Init("1.1.0"); });

}  // namespace
}  // namespace velumen
