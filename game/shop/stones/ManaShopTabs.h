#pragma once

#include "engine/templates/Link.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

/// A page of the stone shop. It is filled anew each time it is shown.
class ManaShopTabBase : public Component {
 public:
  void ManaShopUpdate(bool isOpen);

 protected:
  /// Gives whether it has anything to sell.
  virtual bool Fill(const Ref<Object>& content) = 0;
  /// The one above the list, if the page has one.
  virtual void PageButton() {}

 private:
  bool TryGenTopupBanner(const Ref<Object>& content);

  Link<Object> list{this, "list"}, NoProduct{this, "NoProduct"};
  TemplateLink topupMycardBanner{this, "topup"};
  Operation page_button{this, "PageButton", &ManaShopTabBase::PageButton};
};

/// Plain stones: the limited offers as banners, the others three to a row below them.
class ManaShopTabNormal : public ManaShopTabBase {
  bool Fill(const Ref<Object>& content) override;
};

class ManaShopTabPasses : public ManaShopTabBase {
  bool Fill(const Ref<Object>& content) override;
  void PageButton() override;
};

class ManaShopTabPack : public ManaShopTabBase {
  bool Fill(const Ref<Object>& content) override;
  void PageButton() override;
};

class ManaShopTabSpecial : public ManaShopTabBase {
  bool Fill(const Ref<Object>& content) override;
};

/// The passes that the player holds.
class ManaShopValidPassesWindow : public QxWindow {
 public:
  void InitOpen();

 private:
  Link<Object> list{this, "list"}, NoProduct{this, "NoProduct"};
};

}  // namespace velumen
