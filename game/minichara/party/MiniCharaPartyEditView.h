#pragma once

#include <string>

#include "engine/text/InputField.h"
#include "game/minichara/party/MiniCharaPartyEditCommonProcess.h"

namespace velumen {

/// The editor of the party screen, where parties are also named and emptied.
class MiniCharaPartyEditView : public MiniCharaPartyEditCommonProcess {
 public:
  /// Opens it. `callback` comes when it closes.
  void Init(Callback<> callback);

 protected:
  void PartyShown() override;

 private:
  void OnEditPartyName(const std::string& text);
  void StoreName(int party, const std::string& name);
  void Clear();
  void OpenMiniPartyKobetuTutorial();

  Link<InputField> partyNameInput{this, "partyName"};
  Link<Object> clear_mask{this, "clearMask"};
  Operation clear{this, "Clear", &MiniCharaPartyEditView::Clear};
};

}  // namespace velumen
