/*
 * Puts the figures of a story on the stage and moves, scales, changes and removes them by command.
 * The figures are kept in dict under their system names, by which later commands find them; a
 * command for an unknown name does nothing. Fades and moves are started and not waited for, and a
 * figure that leaves is destroyed after the same time that its exit takes.
 */
#include "game/story/stage/QxCharaController.h"

#include "engine/base/Log.h"
#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "game/story/StoryCommands.h"
#include "game/story/StoryInfo.h"
#include "game/story/stage/QxEffectController.h"

namespace velumen {
namespace {

const Registered<QxCharaController> registered;

constexpr int kCharaOrder = 20;

/// Where one that slides comes from or goes to; none for one that fades.
std::optional<Vec2> WingOf(std::string_view show_option) {
  // Far enough to the side to be out of sight; Left is its mirror image, at -850.
  constexpr Vec2 off_screen_pos{850, 0};
  if (show_option == "Left") return off_screen_pos * -1;
  return show_option == "Right" ? std::optional(off_screen_pos) : std::nullopt;
}

}  // namespace

void QxCharaController::PlayCommand(const StoryCommand& command) {
  namespace C = CharaCommandType;
  // HandTo picks the type and the overload of Play follows from it, so a new command needs both an
  // entry here and an overload.
  command.HandTo<QxCharaCommandType::Show, C::Move, C::Scale, C::Change, C::Close, C::ShowFront,
                 C::CloseExcept, C::HightLight>([this](const auto& known) { Play(known); });
}

void QxCharaController::HighlightChara(const std::string& name) {
  if (const auto chara = dict.Find(name); chara && !name.empty()) chara->img()->SetColor({});
}

void QxCharaController::UnshowChara(const Ref<StoryImage>& chara, float time) {
  if (!chara) return;
  // Ends the effects on the figure before it fades, so that they do not outlast it.
  QxEffectController::StopCharaEffect(chara->Node());
  FadeTo(chara->img(), 0, time);
  chara->Node().Destroy(time);
}

void QxCharaController::Play(const QxCharaCommandType::Show& show) {
  const auto chara = Instantiate<StoryImage>(&Node());
  chara->ShowPicture(show.filename);
  chara->canvas()->SetOrderNumber(kCharaOrder);
  const Vec2 target = StoryInfo::GetPosbyInputVector(show.pos);
  const std::optional<Vec2> wing = WingOf(show.showOption);
  // One that slides starts in the wing at full strength; one that fades starts transparent in its
  // final place.
  chara->Node().place.SetAnchored(wing.value_or(target));
  if (wing) {
    MoveTo(&chara->Node(), target, ParseFadeTime(show.time));
  } else {
    chara->img()->SetAlpha(0);
    FadeTo(chara->img(), 1, ParseFadeTime(show.time));
  }
  // A new figure goes by its file name until a Change gives it another.
  dict.Put(show.filename, chara);
}

void QxCharaController::Play(const CharaCommandType::Move& move) {
  if (const auto chara = dict.Find(move.systemName))
    MoveTo(&chara->Node(), StoryInfo::GetPosbyInputVector(move.pos), ParseFadeTime(move.time));
}

void QxCharaController::Play(const CharaCommandType::Scale& scale) {
  if (const auto chara = dict.Find(scale.systemName))
    ScaleTo(&chara->Node(), {scale.size, scale.size}, ParseFadeTime(scale.time));
}

void QxCharaController::Play(const CharaCommandType::Change& change) {
  // If the new name is taken, even by the figure itself, the command is dropped. This is checked
  // before Take, so that the figure is not lost from dict.
  const auto chara = dict.contains(change.newSystemName) ? nullptr : dict.Take(change.systemName);
  if (!chara) return;
  chara->ShowPicture(change.filename);
  dict.Put(change.newSystemName, chara);
  QxEffectController::StopCharaEffect(chara->Node());
}

void QxCharaController::Play(const CharaCommandType::Close& close) {
  const float time = ParseFadeTime(close.time);
  // No name means all figures. dict is cleared after the loop, as erasing within it would upset
  // the iteration.
  if (close.systemName.empty()) {
    for (const auto& [name, chara] : dict) UnshowChara(chara, time);
    return dict.clear();
  }
  const auto chara = dict.Take(close.systemName);
  if (!chara) return;
  const std::optional<Vec2> wing = WingOf(close.showOption);
  // A figure closed by name can slide out into a wing; closing all of them only fades.
  wing ? MoveTo(&chara->Node(), *wing, time) : FadeTo(chara->img(), 0, time);
  chara->Node().Destroy(time);
}

void QxCharaController::Play(const CharaCommandType::ShowFront& front) {
  if (const auto chara = dict.Find(front.systemName)) chara->Node().SetSiblingIndex(-1);
}

void QxCharaController::Play(const CharaCommandType::CloseExcept& except) {
  for (const auto& [name, chara] : dict) {
    if (name != except.systemName) UnshowChara(chara, ParseFadeTime(except.time));
  }
}

void QxCharaController::Play(const CharaCommandType::HightLight& highlight) {
  // Naming a figure is answered with an error. An empty list or an empty first name stands for all
  // figures on the stage.
  if (!highlight.systemName.empty() && !highlight.systemName[0].empty())
    return log::Error("指定したキャラをハイライトする機能はここで追加する必要がある");
  for (const auto& [name, chara] : dict) HighlightChara(name);
}

}  // namespace velumen
