/*
 * Finds training entries by kind and program number, or by the gains when the kind isn't known.
 */
#include "data/DataStat.h"

pugi::xml_node DataStat::getStatNode(int trainNum, int trainType)
{
    return file().search(trainType, [&](const pugi::xml_node& training) {
        return childByKey(training.child("program_datas"), "program_data", "train_num", trainNum);
    });
}

pugi::xml_node DataStat::getStatNode(int trainNum, int deltaAtt, int deltaDef, int deltaGov)
{
    // The first match in file order answers. A gain that the entry leaves out reads as 0, so it
    // matches a wanted gain of 0.
    for (const pugi::xml_node& training : file().records())
        for (const pugi::xml_node& program : training.child("program_datas").children("program_data"))
            if (numberOf(program, "train_num") == trainNum)
                for (const pugi::xml_node& one : program.child("percent_datas").children("percent_data"))
                    if (numberOf(one, "delta_att") == deltaAtt && numberOf(one, "delta_def") == deltaDef &&
                        numberOf(one, "delta_gov") == deltaGov)
                        return one;
    return {};
}
