#pragma once

#include "engine/templates/Link.h"

namespace velumen {

class Image;

class StageHintView;

/// The card that shows a stage's notice before the party is chosen.
class HintTalkWindow : public Component {
 public:
  /// `read` comes when it has been stamped, or explained.
  void Init(Callback<> read);

 private:
  void TutorialAction(Callback<> read);

  Link<StageHintView> hint{this, "hint"};
  Link<Object> stampImage{this, "stamp"};
};

/// The scene "HintTalk": the notice of the battle that `story_to_read` names, then the party's editor, which
/// leads on or back. A Disaster that has been fought before needs no notice.
class HintTalkSceneController : public Component {
 public:
  void OnStart() override;

 private:
  void Initialize();
  void FadeToEditor();
  void OpenMissionPartyEditView(Callback<> opened = {});

  Link<HintTalkWindow> hintTalkWindow{this, "card"};
  Link<Image> backdrop{this, "backdrop"}, blackCurtain{this, "blackCurtain"};
  Link<Object> miniCharaScreenParent{this, "editor"};
};

}  // namespace velumen
