#pragma once

#include "game/story/StoryCommands.h"
#include "game/story/stage/StoryImage.h"
#include "game/story/stage/StorySingleController.h"

namespace velumen {

/// The group "Chara": characters (kyara) that are flat pictures. Each goes by the name of its file.
class QxCharaController : public StorySingleController {
 public:
  void PlayCommand(const StoryCommand& command) override;

  Ref<StoryImage> GetKyara(const std::string& name) const { return dict.Find(name); }
  /// Gives it its full colour back.
  void HighlightChara(const std::string& name);

 private:
  void Play(const QxCharaCommandType::Show& show);
  void Play(const CharaCommandType::Move& move);
  void Play(const CharaCommandType::Scale& scale);
  void Play(const CharaCommandType::Change& change);
  void Play(const CharaCommandType::Close& close);
  void Play(const CharaCommandType::ShowFront& front);
  void Play(const CharaCommandType::CloseExcept& except);
  void Play(const CharaCommandType::HightLight& highlight);
  static void UnshowChara(const Ref<StoryImage>& chara, float time);

  StageRegistry<StoryImage> dict;
};

}  // namespace velumen
