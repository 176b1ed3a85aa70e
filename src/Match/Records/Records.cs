/*
 * Declares one memberless enum of the same name in each of two namespaces.
 */
namespace vesk.proto.msg.core
{
    enum Later;
}

namespace vesk.proto.config.core
{
    enum Later;
}
