/*
 * Shows a row of pictures with only two image slots, which swap places at each slide. The SlideOn
 * routine calls Slide at intervals; a swipe stops it, slides once in its own direction and starts
 * it again with a doubled first pause. m_currentSpriteNum picks both the picture and the screen to
 * open.
 */
#include "game/title/debug/TestBannerController.h"

#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "game/home/HomeSceneController.h"

namespace velumen {
namespace {

const Registered<TestBannerController> registered;

// The same index is used for m_sprites, so both have to keep one order.
constexpr const char* kScreens[] = {"Story", "Gacha", "Party", "Ikusei", "Mission", "Menu"};
constexpr int kBanners = std::size(kScreens);
constexpr float kShownFor = 2;

}  // namespace

void TestBannerController::Init() {
  m_currentSpriteNum = 0;
  slots.at(0)->SetSprite(m_sprites.at(0));
  Stop();
  slide_cor = Start(SlideOn(kShownFor));
}

void TestBannerController::SetCurrentNum(int conversion) {
  // Going back adds 5 instead of -1, which keeps the remainder from turning negative: from 0 it
  // gives 5.
  m_currentSpriteNum = (m_currentSpriteNum + (conversion == -1 ? kBanners - 1 : 1)) % kBanners;
}

std::string TestBannerController::ScreenName() const { return kScreens[m_currentSpriteNum]; }

void TestBannerController::OnChangeScreen() {
  if (const Ref<HomeSceneController> home = HomeSceneController::Instance()) home->ChangeScreen(ScreenName());
}

void TestBannerController::OnBeginDrag(const PointerEvent& event) {
  Stop();
  Slide(event.position.x > event.press_position.x);
  slide_cor = Start(SlideOn(2 * kShownFor));
}

Routine TestBannerController::SlideOn(float first_pause) {
  co_await Seconds(first_pause);
  while (true) {
    Slide(m_isRight);
    co_await Seconds(kShownFor);
  }
}

void TestBannerController::Slide(bool to_the_right) {
  // A call during a slide is dropped before the number changes, so number and picture stay in
  // step.
  if (!sliding.IsOver()) return;
  SetCurrentNum(to_the_right ? -1 : 1);
  const float way = to_the_right ? *m_bannerMovement : -*m_bannerMovement;
  std::swap(slots.at(0), slots.at(1));
  slots[0]->SetSprite(m_sprites.at(m_currentSpriteNum));
  slots[0]->Node().place.SetAnchored({-way, 0});
  sliding = MoveToX(&slots[0]->Node(), 0, m_movingSeconds);
  MoveToX(&slots[1]->Node(), way, m_movingSeconds);
}

}  // namespace velumen
