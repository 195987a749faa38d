#pragma once

#include <algorithm>
#include <initializer_list>

// The game's enumerations. Their values are exchanged as numbers with tables, tags and the server, so the
// types are plain ints; a type's name says what the number means.
// The values have names in the other headers of this folder, or in the header of the window that uses them.
using OBJECT_TYPE = int;
using PRODUCT_TYPE = int;
using FIELD_ACTION = int;
using BUFF_TYPE = int;
using TILLHAVEN_CASH_TYPE = int;
using LOADTOWN_ACTION = int;
using KD_LOGIN_TYPE = int;
using COUPLE_TOWN_REQUEST_TYPE = int;
using MESSAGE_TYPE = int;
using FRN_LST_TYPE = int;
using THUM_IMAGE_TYPE = int;
using DOWNLOAD_FILE_TYPE = int;
using UI_ICON_TYPE = int;
using FARMSTAY_STATUS = int;
using CASH_INFO_TYPE = int;
using ONCE_BONUS_EXP_TYPE = int;

// Tabs and sort orders of windows
using SHOP_TAB_TYPE = int;
using RANDOMBOX_SHOP_TAB_TYPE = int;
using RANDOMBOX_TAB_TYPE = int;
using SHOPSORT_ENUM = int;
using VIPSHOP_TYPE = int;
using LASTOPENSHOP_TYPE = int;
using RANDOMBOXBUY_TYPE = int;
using SCROLLBAR_POSITION_TYPE = int;
using MYHOUSE_TAB_TYPE = int;
using MYHOUSE_SUBTAB_TYPE = int;
using MYHOUSE_GIFTORDER_SUBTAB_TYPE = int;
using MYHOUSE_COUPON_SUBTAB_TYPE = int;
using MYHOUSE_UPGRADE_SUBTAB_TYPE = int;
using INVENTORY_SUBTAB_TYPE = int;
using INENTORY_TAB = int;
using VALBUM_TAB_TYPE = int;
using SOCIAL_TAB_TYPE = int;
using SOCIAL_SORT_TYPE = int;
using PROFILE_TAB_TYPE = int;
using COOKING_NATIONAL_TYPE = int;
using COOKING_TAB_TYPE = int;
using COOKSORT_ENUM = int;

// Windows, panels and pop-ups
using THAlertView_Type = int;
using THAlertView_ICon_Type = int;
using THAlertView_ButtonType = int;
using NPC_TYPE = int;
using NPC_BTN_TYPE = int;
using AMAZING_TYPE = int;
using POST_TYPE = int;
using KAKAOMSG_TYPE = int;
using MARKET_KAKAO_ALARMVIEW_TYPE = int;
using OBJECT_MENU_TYPE = int;
using OBJECT_MENU_BUTTONS = int;
using AtOnce_Do_Type = int;

// Quests
using ARTICLE_CODE = int;
using QUEST_CODE = int;
using QUEST_MARK = int;
using REWARD_CODE = int;

constexpr bool isOneOf(int code, std::initializer_list<int> codes)
{
    return std::ranges::count(codes, code) > 0;
}
