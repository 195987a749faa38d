#pragma once

// The features that this build has switched on.
class UpdateConfig {
public:
    static constexpr int getVAULT_ENABLE() { return 1; }
    static constexpr int getATTEND_EVENT() { return 1; }
    static constexpr int getFRIENDS_LIST_SORT() { return 1; }
    static constexpr int getBUY_RECOMMEND() { return 1; }
    static constexpr int getADDALL_TOSTORAGE() { return 1; }
    static constexpr int getTICKET_SYSTEM() { return 1; }
    static constexpr int getVILLAGER_BUFF() { return 1; }
    static constexpr int getCOOKING_SYSTEM() { return 1; }
    static constexpr int getGOLD_SYSTEM() { return 1; }
    static constexpr int getRANDOMBOX_SYSTEM() { return 1; }
    static constexpr int getMARKET_SYSTEM() { return 1; }
    static constexpr int getFRIENDS_BLOCK() { return 1; }
    static constexpr int getADDALL_TOSTORAGE_EXTEND() { return 1; }
    static constexpr int getMarketExtend() { return 1; }
    static constexpr int getSKY_SYSTEM() { return 1; }
    static constexpr int getCOUPON_EXP_SYSTEM() { return 1; }
    static constexpr int getMARKET_PLACE_SYSTEM() { return 1; }
    static constexpr int getLANDMARK_ENABLE() { return 1; }
    static constexpr int getSHOW_LOADING_TIP() { return 1; }
    static constexpr int getREVIEW_POPUP() { return 1; }
    static constexpr int getGIFT_MILL_BARN() { return 1; }
    static constexpr int getGIFT_STRUC_TURE() { return 1; }
    static constexpr int getBACK_KEY_SYSTEM() { return 1; }
};
