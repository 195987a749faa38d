/*
 * Copies one wagon's goods from the server's reply, which must not be null.
 */
#include "data/records/TrainArticle.h"

TrainArticle::TrainArticle(const Dictionary* article, int wagon)
{
    setObjID(article->integer("obj_seq"));
    setNeedCnt(article->integer("need_count"));
    setPassCnt(article->integer("pass_seed"));
    setIsComplete(article->boolean("is_complete"));
    setIndex(wagon);
}
