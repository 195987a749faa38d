/*
 * Loads a dictionary of limits from an encrypted file and creates that file when nothing can be
 * parsed from it.
 */
#include "data/FuncLimit.h"

#include "data/AESUtil.h"
#include "data/JsonUtil.h"
#include "engine/Files.h"

FuncLimit::FuncLimit() : path_(Files::shared().writablePath() + "assets/imxnvssflw")
{
    limits_ = JsonUtil::parse(AESUtil().getDecryptWithRandomKey(Files::shared().readLine(path_)));
    // An unparsable file is overwritten with the defaults below.
    if (limits_) return;
    limits_ = make<Dictionary>();
    limits_->set("cook_system", "0");
    saveToFile();
}

void FuncLimit::saveToFile()
{
    Files::shared().write(path_, AESUtil().getEncryptWithRandomKey(JsonUtil::makeString(limits_)));
}
