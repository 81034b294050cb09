import { type LoadApi, type LoadState, loadAction } from "../asyncAction";
import { errorText } from "../workspace/failures";

