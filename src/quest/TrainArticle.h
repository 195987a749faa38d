#pragma once

#include "data/Prelude.h"

// What a wagon wants.
class TrainArticle : public Object {};
