/*
 * Puts up a cover on a canvas over the scene when constructed and destroys it when destructed.
 */
#include "game/ui/buttons/TouchBlock.h"

#include "engine/templates/Template.h"
#include "game/ui/dialogs/OverScene.h"

namespace velumen {

TouchBlock::TouchBlock() : cover(Instantiate("TouchCover", CanvasOver(OverScene::TouchBlock))) {}

TouchBlock::~TouchBlock() {
  if (cover) cover->Destroy();
}

}  // namespace velumen
