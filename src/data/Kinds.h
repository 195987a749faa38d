#pragma once

// The game's enumerations. Their values come as numbers from tables, tags and the server and go back there,
// so they are plain ints; the name tells what an int counts.
using OBJECT_TYPE = int;
using PRODUCT_TYPE = int;  // 1 gold, 2 cash, 3 hearts, 6 an item, 9 a train
using FIELD_ACTION = int;  // 1 harvest, 2 water, 3 feed, 4 clean, 5/6 install from shop/storage, 7/8 sell
                           // from storage/inventory, 9 move, 10 sell or drop, 11 store
using BUFF_TYPE = int;
using TILLHAVEN_CASH_TYPE = int;  // 1 cash, else gold
using LOADTOWN_ACTION = int;      // after a town is loaded: 0 nothing, 1 cash shop, 2 shop, 3 house
using KD_LOGIN_TYPE = int;
using COUPLE_TOWN_REQUEST_TYPE = int;
using MESSAGE_TYPE = int;
using FRN_LST_TYPE = int;
using THUM_IMAGE_TYPE = int;
using DOWNLOAD_FILE_TYPE = int;
using UI_ICON_TYPE = int;
using FARMSTAY_STATUS = int;

// Tabs and sort orders of windows
using SHOP_TAB_TYPE = int;
using RANDOMBOX_SHOP_TAB_TYPE = int;
using RANDOMBOX_TAB_TYPE = int;
using SHOPSORT_ENUM = int;
using VIPSHOP_TYPE = int;
using MYHOUSE_TAB_TYPE = int;
using MYHOUSE_SUBTAB_TYPE = int;
using MYHOUSE_GIFTORDER_SUBTAB_TYPE = int;
using MYHOUSE_COUPON_SUBTAB_TYPE = int;
using MYHOUSE_UPGRADE_SUBTAB_TYPE = int;
using INVENTORY_SUBTAB_TYPE = int;
using INENTORY_TAB = int;  // 3 is the market place
using VALBUM_TAB_TYPE = int;
using SOCIAL_TAB_TYPE = int;
using SOCIAL_SORT_TYPE = int;
using PROFILE_TAB_TYPE = int;
using COOKING_NATIONAL_TYPE = int;
using COOKING_TAB_TYPE = int;
using COOKSORT_ENUM = int;

// Windows, panels and pop-ups
using THAlertView_Type = int;  // 1 OK, 2 OK and Cancel
using THAlertView_ICon_Type = int;
using THAlertView_ButtonType = int;  // 0 OK, 1 Cancel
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
