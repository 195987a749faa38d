#pragma once

#include <optional>
#include <string_view>

#include "data/codes/Icons.h"
#include "data/codes/ObjectTypes.h"
#include "data/codes/RewardCodes.h"

enum class Currency { Gold, Cash, Hearts };

// Tables, windows and the server number the currencies differently. A coding converts between them:
//     Coding::kBox.encode(Currency::Cash) == 3
//     Coding::kLetter.decode("H") == Currency::Hearts
template <class Code>
struct CurrencyCoding {
    Code gold, cash, hearts;

    constexpr Code encode(Currency currency) const
    {
        return currency == Currency::Gold ? gold : currency == Currency::Cash ? cash : hearts;
    }
    constexpr std::optional<Currency> decode(Code code) const
    {
        if (code == gold) return Currency::Gold;
        if (code == cash) return Currency::Cash;
        if (code == hearts) return Currency::Hearts;
        return {};
    }
};

namespace Coding {
inline constexpr CurrencyCoding<int> kBox{1, 3, 2};         // a box's price, "buypkgbox"
inline constexpr CurrencyCoding<int> kPackageTab{2, 3, 4};  // sub-tabs of the packages, and the daily bonus
inline constexpr CurrencyCoding<int> kBuyType{1, 2, 3};     // "buytype" of a stall slot or a cloth
inline constexpr CurrencyCoding<TILLHAVEN_CASH_TYPE> kCashType{0, 1, 2};
inline constexpr CurrencyCoding<PRODUCT_TYPE> kProduct{ptGold, ptCash, ptHeart};
inline constexpr CurrencyCoding<REWARD_CODE> kReward{rcGold, rcCash, rcHearts};
inline constexpr CurrencyCoding<UI_ICON_TYPE> kPriceIcon{UIIcon::kGoldPrice, UIIcon::kCashPrice,
                                                         UIIcon::kHeartPrice};
inline constexpr CurrencyCoding<UI_ICON_TYPE> kGainIcon{UIIcon::kGoldGain, UIIcon::kCashGain,
                                                        UIIcon::kHeartGain};
inline constexpr CurrencyCoding<std::string_view> kLetter{"G", "C", "H"};
inline constexpr CurrencyCoding<std::string_view> kGiftLetter{"GP", "CP", "HP"};  // in boxes and from friends
}  // namespace Coding
