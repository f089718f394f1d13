#pragma once

#include "engine/templates/Link.h"
#include "game/data/Ids.h"
#include "game/data/tables/shops/ArchiveShopTables.h"
#include "game/shop/archive/ArchiveWares.h"
#include "game/shop/common/Stall.h"
#include "game/shop/common/Ware.h"
#include "game/ui/deals/ShopDialog.h"

namespace velumen {

class Label;
class Purse;
class RewardLight;

/// The banners of the shops that sell the things of past events. A link may name one to open at once:
/// `DataManager::CurrentSelectArchiveShopId`.
class ArchiveShopTopWindow : public Stall {
 private:
  void Init() override;
  void RedrawBanners();
  void OpenArchiveShop(ArchiveShopId id);
};

/// One of those shops.
class ArchiveShopWindow : public Stall {
 public:
  void OpenShop(ArchiveShopId id, Callback<> closed = {});

 private:
  void Fill();
  void ConfirmBuy(const ArchiveWare& ware);
  void Buy(const ArchiveWare& ware, int count);
  void OpenVoiceConfirmWindow(const ArchiveShopItemTable::Info& episode);

  Link<Purse> purse{this, "purse"};
  ArchiveShopId shop{};
};

class ArchiveShopItemContent : public WareRow {
 public:
  void Init(const ArchiveWare& ware, Ref<Object> windows, Callback<> buy);

 private:
  void OnItemIconButton() override;
  void OnBuyButton() override { on_buy(); }

  Ware shown;
  Ref<Object> window_parent;
  Callback<> on_buy;
};

class ArchiveShopItemDetailWindow : public WareSheet {
 public:
  void Init(const Ware& shown, Callback<> to_buy);

 private:
  void OnOkButton() override;
  Callback<> on_buy;
};

class ArchiveShopBuyWindow : public WareSheet {
 public:
  /// `buy` hears how many.
  void Init(const ArchiveWare& chosen, Callback<int> buy);

 private:
  void OnOkButton() override;
  Callback<int> on_buy;
};

/// Says that a bought episode can be read, and offers to read it now.
class EventStoryBuyConfirmWindow : public ShopDialog {
 public:
  void Init(const ArchiveShopItemTable::Info& episode, Callback<> read);

 private:
  void Read() { Dismiss(on_read); }

  Link<RewardLight> light{this, "light"};
  Link<Label> storyText{this, "storyText"};
  Operation read_story{this, "Read", &EventStoryBuyConfirmWindow::Read};
  Callback<> on_read;
};

}  // namespace velumen
