#include "data/store/FuncLimit.h"

#include "data/files/AESUtil.h"
#include "data/files/JsonUtil.h"
#include "engine/io/Files.h"

FuncLimit::FuncLimit() : path_(Files::shared().writablePath() + "assets/imxnvssflw")
{
    limits_ = JsonUtil::parse(AESUtil().getDecryptWithRandomKey(Files::shared().readLine(path_)));
    if (limits_) return;
    limits_ = make<Dictionary>();
    limits_->set("cook_system", "0");
    saveToFile();
}

void FuncLimit::saveToFile()
{
    Files::shared().write(path_, AESUtil().getEncryptWithRandomKey(JsonUtil::makeString(limits_)));
}
